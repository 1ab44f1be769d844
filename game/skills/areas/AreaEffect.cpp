/*
 * Runs a damaging area from its setup to its return to the pool. A unit that enters is listed and
 * gets its own damage routine; leaving takes it off the list, which ends that routine. Derived
 * areas change the behaviour through Slows, Tick, OnLeft and Close. Initialize has to run on each
 * reuse, as it resets the list and the closing flag.
 */
#include "game/skills/areas/AreaEffect.h"

#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

REGISTER(AreaEffect);

void AreaEffect::Initialize(Ref<Player> executor, double newDamage, float newLifeTime) {
  Executor = executor;
  damage = newDamage;
  lifeTime = newLifeTime;
  targetList.clear();
  isDestroying = false;
}

void AreaEffect::SetAnimation() {
  PlaySound("009_boss_missile_hit");
  PlayOpening(*AnimObject);
}

void AreaEffect::OnFrame() {
  if (isDestroying) return;
  lifeTime -= Time::Delta();
  if (lifeTime > 0) return;
  // Set before Close, so later frames do not close the area again while the off animation plays.
  isDestroying = true;
  Close();
}

void AreaEffect::Close() {
  ReturnAfter(object, AnimObject->Set("off"));
}

void AreaEffect::OnTriggerEnter(Collider& other) {
  Player* unit = TouchedUnit(other, Executor, Skip::Unhurtable);
  if (!unit) return;
  if (const std::optional<Slowdown> slow = Slows()) unit->MoveSpeed = unit->OriginMoveSpeed * slow->onEntry;
  // Listed before the routine starts, because the routine first looks for the unit in the list and
  // would end at once.
  targetList.emplace_back(*unit);
  StartRoutine(DotDamageRoutine(*unit));
}

void AreaEffect::OnTriggerStay(Collider& other) {
  const std::optional<Slowdown> slow = Slows();
  Player* unit = slow ? other.Get<Player>().Get() : nullptr;
  // Taken from the normal speed, so repeated calls do not add up: a share of 0.5 stays at half.
  if (unit && IsListed(*unit)) unit->MoveSpeed = unit->OriginMoveSpeed * slow->inside;
}

// Also called when the patch disappears, so nobody stays slow.
void AreaEffect::OnTriggerExit(Collider& other) {
  Player* unit = other.Get<Player>().Get();
  if (!unit || !IsListed(*unit)) return;
  if (Slows()) unit->MoveSpeed = unit->OriginMoveSpeed;
  OnLeft(*unit);
  // The IsListed test above guarantees a match; erasing the end iterator would be undefined.
  targetList.erase(std::ranges::find(targetList, unit, &SameUnit::Get));
}

bool AreaEffect::IsListed(const Player& unit) const {
  return std::ranges::find(targetList, &unit, &SameUnit::Get) != targetList.end();
}

Routine AreaEffect::DotDamageRoutine(SameUnit unit) {
  // Checked again after each wait, with Alive first because the unit is dereferenced next. The
  // tick comes before the wait, so a unit that stays for 1 s is hit at 0 and 0.8 s.
  while (unit.Alive() && IsListed(*unit.Get())) {
    Tick(*unit.Get());
    co_await Seconds{0.8f};
  }
}

void AreaEffect::Tick(Player& unit) {
  Hit(unit, damage, Executor);
  ShowHit(HitEffect, unit);
}

}  // namespace kestrune
