#include "game/app/Pending.h"
#include "game/battle/units/Player.h"

namespace kestrune {

void Player::SetSkeletonAlpha(Color) {
  PENDING();
}
void Player::SetSkeletonEmission(Color, float) {
  PENDING();
}
void Player::PlayHitSound() {
  PENDING();
}
void Player::AddSpeech(std::string, float, bool) {
  PENDING();
}
void Player::ActivateBossSpeech(int) {
  PENDING();
}
void Player::DeactivateBossSpeech() {
  PENDING();
}
void Player::ActivateClearSpeech(std::string) {
  PENDING();
}
void Player::DeactivateClearSpeech() {
  PENDING();
}
void Player::ActivateExclamationMark() {
  PENDING();
}
void Player::ActivateNoticeMark() {
  PENDING();
}
void Player::DeacitvateNoticeMark() {
  PENDING();
}
void Player::ActivateSpotLight(bool) {
  PENDING();
}
void Player::IncreaseRange(float) {
  PENDING();
}
void Player::IncreaseSpeed(float) {
  PENDING();
}
void Player::ActivateRangeFx() {
  PENDING();
}
Ref<Object> Player::AddBuffText(std::string, Object*) {
  PENDING();
  return {};
}
void Player::AddHealText(int) {
  PENDING();
}
void Player::AddLvUpText() {
  PENDING();
}
void Player::SpawnSoul(Vec3, Action) {
  PENDING();
}

}  // namespace kestrune
