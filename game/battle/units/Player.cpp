#include "game/battle/units/Player.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(Player);

void Player::OnCreate() {
  PENDING();
}
void Player::OnFrame() {
  PENDING();
}
void Player::OnLateFrame() {
  PENDING();
}
bool Player::HasProjectile() const {
  PENDING();
  return false;
}
bool Player::IsNoneMovable() const {
  PENDING();
  return false;
}
Ref<Skeleton> Player::SkeletonAnim() const {
  PENDING();
  return {};
}
void Player::UpdateSkeletonDataAsset(Ref<SkeletonData>) {
  PENDING();
}
void Player::SetSkeletonColor(Color) {
  PENDING();
}
void Player::DieEvent() {
  PENDING();
}

}  // namespace kestrune
