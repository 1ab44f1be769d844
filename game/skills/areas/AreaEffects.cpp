/*
 * Supplies the variants of AreaEffect that need code of their own. The fire and freeze areas
 * extend Tick and call the base version first, which keeps the normal hit.
 */
#include "game/skills/areas/AreaEffects.h"

#include "engine/base/Random.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

REGISTER(BrokenBeer);
REGISTER(SpiderWeb);
REGISTER(FireAreaEffect);
REGISTER(FreezeAreaEffect);
REGISTER(DragonAscendingAreaEffect);

void FireAreaEffect::SetAnimation() {
  for (const Ref<Skeleton>& flames : AnimObjectList) PlayOpening(*flames);
}

void FireAreaEffect::Tick(Player& unit) {
  AreaEffect::Tick(unit);
  PushAway(unit, object->WorldPosition(), 0.5f, 0.5f);
}

void FireAreaEffect::OnLeft(Player& unit) {
  // Leaving is also reported when the patch disappears, so units still inside at its end get this
  // damage too.
  unit.AddDotDamage(damage * 0.5, 5, 0.5f, Executor, {}, HitEffect);
}

void FireAreaEffect::Close() {
  if (AnimObjectList.empty()) return ReturnToPool(object);
  PlayedAnimation last;
  // Every flame is turned off, but the return waits for the animation of the last one alone.
  for (const Ref<Skeleton>& flames : AnimObjectList) last = flames->Set("off");
  ReturnAfter(object, last);
}

void FreezeAreaEffect::SetAnimation() {
  // Replaces the base version to leave out its sound.
  PlayOpening(*AnimObject);
}

void FreezeAreaEffect::Tick(Player& unit) {
  AreaEffect::Tick(unit);
  // If both ends can be drawn, 69 of 99 values pass, about 70%. A unit that is still frozen is not
  // frozen again.
  if (Random::Between(1, 99) <= 69 && unit.FreezeTime <= 0)
    FreezeWithEffect(FreezeEffect, unit, 1.5f, damage * 0.5, Executor);
}

void DragonAscendingAreaEffect::SetAnimation() {
  PlayOpening(*AnimObject);
}

}  // namespace kestrune
