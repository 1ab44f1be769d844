#include "game/app/Pending.h"
#include "game/battle/units/Player.h"

namespace kestrune {

void Player::InitPlayerData(const CharacterData&, int) {
  PENDING();
}
void Player::UpdatePlayerData(int) {
  PENDING();
}
void Player::InitPVPPlayerData(const PVPPlayerData&, const CharacterData&) {
  PENDING();
}
void Player::InitPVPDragonData(const PVPPlayerData&, const CharacterData&) {
  PENDING();
}
void Player::ApplyPlayerBonusStat() {
  PENDING();
}
void Player::ApplyDragonBonusStat() {
  PENDING();
}
float Player::GetDishBuff(StatType) const {
  PENDING();
  return 0;
}
float Player::GetTimeBuff(StatType) const {
  PENDING();
  return 0;
}
void Player::AddTimeBuff(int, StatType, float, float, Object*) {
  PENDING();
}

}  // namespace kestrune
