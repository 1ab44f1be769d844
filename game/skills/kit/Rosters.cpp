/*
 * Finds the list of units that can be fought and picks single units out of lists. The live lists
 * are returned by reference and change with the fight; Snapshot copies one for loops that must not
 * notice. The pickers walk their list once, keep the best unit so far and return null when nobody
 * qualifies.
 */
#include "game/skills/kit/Rosters.h"

#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/ai/Targeting.h"
#include "game/modes/worldboss/WorldBoss.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

namespace {

bool HasMap() {
  const StageManager* stage = StageManager::Instance();
  return stage && stage->SelectedMap;
}

// Only a strictly nearer unit takes the place: of units at distances 3, 2 and 2 the second stays.
void KeepNearer(Player*& nearest, Player& unit, Vec3 position) {
  if (!nearest || Distance(position, PositionOf(unit)) < Distance(position, PositionOf(*nearest))) nearest = &unit;
}

}  // namespace

const std::vector<Ref<Player>>& SectionEnemies() {
  // Static, because the function returns a reference, which must stay valid after the call even
  // when there is no list.
  static const std::vector<Ref<Player>> nobody;
  if (!HasMap()) return WorldBoss::Instance() ? WorldBoss::Instance()->EnemyList : nobody;
  const Ref<StageSection> section = StageManager::Instance()->CurrentSection();
  return section ? section->EnemyList : nobody;
}

const std::vector<Ref<Player>>& OpposingList(const Player& caster) {
  return HasMap() ? ai::Opponents(caster, true) : SectionEnemies();
}

std::vector<SameUnit> Snapshot(const std::vector<Ref<Player>>& units) {
  return {units.begin(), units.end()};
}

std::vector<SameUnit> Snapshot(const Victims& units) {
  // The filter of Victims is applied here, once. A unit with two colliders in the shape is listed
  // twice.
  std::vector<SameUnit> found;
  for (Player& unit : units) found.emplace_back(unit);
  return found;
}

Player* ToughestOf(const std::vector<SameUnit>& units, Skip skip) {
  Player* toughest = nullptr;
  for (const SameUnit& listed : units) {
    Player* unit = listed.Get();
    // No caster is passed, so Skip::OwnSide and Skip::Caster leave nobody out here.
    if (unit && !IsSkipped(*unit, nullptr, skip) && (!toughest || unit->EntireHP > toughest->EntireHP)) toughest = unit;
  }
  return toughest;
}

Player* NearestOf(const Victims& units, Vec3 position) {
  Player* nearest = nullptr;
  for (Player& unit : units) KeepNearer(nearest, unit, position);
  return nearest;
}

Player* NearestOf(const std::vector<Ref<Player>>& units, Vec3 position, Skip skip) {
  Player* nearest = nullptr;
  for (const Ref<Player>& unit : units)
    if (unit && unit->object->IsShownInTree() && !IsSkipped(*unit, nullptr, skip)) KeepNearer(nearest, *unit, position);
  return nearest;
}

}  // namespace kestrune
