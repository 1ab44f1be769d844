#include "game/battle/stage/StageSection.h"

#include <algorithm>

#include "game/app/Pending.h"
#include "game/battle/units/Player.h"
#include "game/data/records/CharacterData.h"

namespace kestrune {

REGISTER(StageSection);

float StageSection::BorderGap(Vec2 place) const {
  return std::min({std::abs(place.y - BoderDown->WorldPosition().y), std::abs(place.y - BorderUp->WorldPosition().y),
                   std::abs(place.x - BorderLeft->WorldPosition().x),
                   std::abs(place.x - BorderRight->WorldPosition().x)});
}

bool StageSection::HasNoEnemy() const {
  return std::ranges::all_of(
      EnemyList, [](const Ref<Player>& unit) { return !unit || unit->CData->PlayerType == PlayerType::Object; });
}

bool StageSection::IsAllBossDead() const {
  return GetAliveBossCount() == 0;
}
int StageSection::GetAliveBossCount() const {
  return int(std::ranges::count_if(Boss, [](const Ref<Player>& unit) { return unit && !unit->IsDead(); }));
}
double StageSection::GetAllBossFullHP() const {
  double sum = 0;
  for (const Ref<Player>& unit : Boss)
    if (unit) sum += unit->EntireHP;
  return sum;
}
double StageSection::GetAllBossCurrentHP() const {
  double sum = 0;
  for (const Ref<Player>& unit : Boss)
    if (unit && !unit->IsDead()) sum += unit->HP;
  return sum;
}

bool StageSection::IsWaveEnded() const {
  PENDING();
  return false;
}
bool StageSection::ShouldUpdateWave() const {
  PENDING();
  return false;
}
void StageSection::SpawnEnemy() {
  PENDING();
}
Ref<Player> StageSection::SpawnOneEnemy(Ref<Template>, int, Vec3) {
  PENDING();
  return {};
}
void StageSection::EndWave() {
  PENDING();
}
void StageSection::AttackHeroAfterTime(float) {
  PENDING();
}
void StageSection::OpenSectionGate() {
  PENDING();
}
void StageSection::CloseSectionGate() {
  PENDING();
}

}  // namespace kestrune
