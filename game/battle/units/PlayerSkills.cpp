#include "game/app/Pending.h"
#include "game/battle/units/Player.h"

namespace kestrune {

int Player::GetUsableSkillIdx() const {
  PENDING();
  return 0;
}
void Player::UseSkill(int) {
  PENDING();
}
void Player::UseTransformSkill(int) {
  PENDING();
}
void Player::UseHeroNormalSkill() {
  PENDING();
}
void Player::SetHeroNormalSkill(int) {
  PENDING();
}
void Player::UseDragonSwordSkill() {
  PENDING();
}
void Player::SetDragonSwordSkill(int) {
  PENDING();
}
void Player::StartAI() {
  PENDING();
}
void Player::StopAI() {
  PENDING();
}
bool Player::IsAIActive() const {
  PENDING();
  return false;
}
void Player::StartAIAfterSummon() {
  PENDING();
}

}  // namespace kestrune
