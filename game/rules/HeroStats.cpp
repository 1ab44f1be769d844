#include "game/app/Pending.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/CharacterData.h"

namespace kestrune {

namespace {

// The hero as it is before anything raises its stats.
const CharacterData& Hero(const Root& root) {
  static const CharacterData unknown;
  const CharacterData* row = root.GameData->GetTableDataByID<CharacterData>(0);
  return row ? *row : unknown;
}

}  // namespace

double Root::GetHeroAtk() {
  PENDING();
  return Hero(*this).ATK;
}
double Root::GetHeroHP() {
  PENDING();
  return Hero(*this).HP;
}
double Root::GetHeroDEF() {
  PENDING();
  return Hero(*this).DEF;
}
double Root::GetHeroCRI() {
  PENDING();
  return Hero(*this).CRI;
}
double Root::GetHeroCriDmg() {
  PENDING();
  return DefaultCriDmg;
}
double Root::GetHeroAvoidance() {
  PENDING();
  return Hero(*this).Avoidance;
}
double Root::GetHeroAccuracy() {
  PENDING();
  return Hero(*this).Accuracy;
}
double Root::GetHeroBonusSkillDmg() {
  PENDING();
  return 0;
}
double Root::GetHeroMoveSpeed() {
  PENDING();
  return Hero(*this).MoveSpeed;
}
float Root::GetBonusBossDamagePercent() {
  PENDING();
  return 0;
}
float Root::GetTrainedDragonStat(DragonTrainingStat, int) {
  PENDING();
  return 0;
}
float Root::GetDragonStatPercentFromRelic(RelicType) {
  PENDING();
  return 0;
}

}  // namespace kestrune
