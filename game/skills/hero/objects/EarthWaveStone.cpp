/*
 * Hits, marks and tosses up a unit that touches the stone, with the executor and damage that Init
 * has stored beforehand.
 */
#include "game/skills/hero/objects/EarthWaveStone.h"

#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Tossing.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

REGISTER(EarthWaveStone);

void EarthWaveStone::Init(Ref<Player> executor, double newDamage) {
  Executor = executor;
  damage = newDamage;
}

// Nobody is remembered, so a unit that leaves and enters again is hit again.
void EarthWaveStone::OnTriggerEnter(Collider& other) {
  Player* unit = TouchedUnit(other, Executor, Skip::Unhurtable);
  if (!unit) return;
  Hit(*unit, damage, Executor);
  ShowHit(HitFx, *unit, 0);
  KnockIntoTheAir(*unit, 3.2f);
}

}  // namespace kestrune
