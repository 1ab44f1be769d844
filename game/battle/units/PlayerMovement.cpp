#include "game/app/Pending.h"
#include "game/battle/units/Player.h"

namespace kestrune {

void Player::MoveJoyStick() {
  PENDING();
}
void Player::MoveAsFollower() {
  PENDING();
}
Ref<Player> Player::GetFollowingPlayer() const {
  PENDING();
  return {};
}
Vec3 Player::GetFollowerPos() const {
  PENDING();
  return {};
}
void Player::ArrangeFollowers() {
  PENDING();
}
void Player::WarpToValidPosition() {
  PENDING();
}
bool Player::IsValidPosition(Vec3) {
  PENDING();
  return false;
}
void Player::WarpPos(Vec3) {
  PENDING();
}
void Player::AddTeleportEffect() {
  PENDING();
}
void Player::SetAvoidDest(Vec3) {
  PENDING();
}
void Player::DoAvoidAction() {
  PENDING();
}
void Player::StartNavMesh() {
  PENDING();
}
void Player::StopNavMesh() {
  PENDING();
}
void Player::LookAtTargetPos(Vec3) {
  PENDING();
}
bool Player::LooksRight() const {
  PENDING();
  return false;
}
void Player::CheckBossEdgeRemained() {
  PENDING();
}
void Player::SetFollowTarget() {
  PENDING();
}

}  // namespace kestrune
