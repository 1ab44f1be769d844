/*
 * Decides which units a blow or search leaves out, and walks the units found in a physics shape.
 * IsSkipped holds the rules; TouchedUnit applies them to one collider, the iterator to each hit in
 * turn. Victims keeps a bare pointer to the caster, who must therefore outlive the loop.
 */
#include "game/skills/kit/Victims.h"

#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"

namespace kestrune {

namespace {

bool IsInOtherSection(const Player& unit) {
  const StageManager* stage = StageManager::Instance();
  // Units of the player's side need not belong to a section.
  if (!unit.IsEnemy && !unit.PlayerSection) return false;
  // Without a chosen map nobody is outside. An enemy without a section counts as outside while
  // there is a current one.
  return stage && stage->SelectedMap && unit.PlayerSection != stage->CurrentSection();
}

}  // namespace

// One matching rule is enough: Dead | Bosses skips a living boss as well as a dead common unit.
bool IsSkipped(const Player& unit, const Player* caster, Skip skip) {
  const auto has = [skip](Skip rule) { return (unsigned(skip) & unsigned(rule)) != 0; };
  return (has(Skip::OwnSide) && caster && unit.IsEnemy == caster->IsEnemy) || (has(Skip::Dead) && unit.IsDead()) ||
         (has(Skip::Invincible) && unit.Invincible) || (has(Skip::Followers) && unit.IsFollower) ||
         (has(Skip::Caster) && &unit == caster) || (has(Skip::Bosses) && unit.IsBoss) ||
         (has(Skip::Elites) && unit.IsElite) || (has(Skip::Dragons) && unit.IsDragon) ||
         (has(Skip::Immovable) && unit.IsNoneMovable()) || (has(Skip::IgnoresKnockback) && unit.IgnoreKnockback) ||
         (has(Skip::Casting) && unit.ActionState == ActionState::Skill) || (has(Skip::Enemies) && unit.IsEnemy) ||
         ((has(Skip::OutsideSection) || (has(Skip::OtherSections) && unit.IsEnemy)) && IsInOtherSection(unit));
}

Player* TouchedUnit(const Collider& other, const Ref<Player>& owner, Skip skip) {
  Player* unit = owner ? other.Get<Player>().Get() : nullptr;
  return unit && !IsSkipped(*unit, owner.Get(), skip) ? unit : nullptr;
}

Victims::Iterator::Iterator(const Victims& victims) : victims(victims), at(victims.hits.begin()) {
  // The search starts here, so that begin() already stands on a unit that passes, or equals end().
  FindNext();
}

Victims::Iterator& Victims::Iterator::operator++() {
  ++at;
  FindNext();
  return *this;
}

// Stops at the next collider whose unit passes; a null unit marks the end. The state is read now
// and not at the time of the query, so with Skip::Dead a unit killed by an earlier blow of the
// same loop is left out.
void Victims::Iterator::FindNext() {
  for (; at != victims.hits.end(); ++at) {
    unit = (*at).Get<Player>().Get();
    if (unit && unit->object->IsShownInTree() && !IsSkipped(*unit, victims.caster, victims.skip)) return;
  }
  unit = nullptr;
}

Victims VictimsInCircle(const Player& caster, Vec2 center, float radius, Skip skip) {
  return {Physics::InCircle(center, radius), &caster, skip};
}

Victims VictimsInBox(const Player& caster, Vec2 center, Vec2 size, Skip skip) {
  return {Physics::InBox(center, size), &caster, skip};
}

}  // namespace kestrune
