#include "game/app/Pending.h"
#include "game/battle/units/Player.h"

namespace kestrune {

void Player::AddDamage(double, float, Ref<Player>, bool, bool) {
  PENDING();
}
void Player::AddDamageText(int, Color) {
  PENDING();
}
void Player::AddHeal(int, Ref<Player>) {
  PENDING();
}
void Player::AddDotDamage(double, int, float, Ref<Player>, Action, Ref<Template>) {
  PENDING();
}
void Player::StopDotDamage() {
  PENDING();
}
void Player::AddStun(float, float) {
  PENDING();
}
void Player::AddFreeze(float, double, Ref<Player>) {
  PENDING();
}
void Player::AddKnockBack(Vec3, float, float) {
  PENDING();
}
void Player::AddResistanableKnockback(Vec3, float, float) {
  PENDING();
}
void Player::SetSpawnInvincible() {
  PENDING();
}
void Player::KillSelf() {
  PENDING();
}
void Player::OnSuicideAttack() {
  PENDING();
}
void Player::ReinforceSelf() {
  PENDING();
}

}  // namespace kestrune
