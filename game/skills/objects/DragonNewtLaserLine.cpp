/*
 * Lights a beam piece by piece. The caller activates segments by index, each segment then acts
 * through its own trigger, and a single call hides them all.
 */
#include "game/skills/objects/DragonNewtLaserLine.h"

#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

REGISTER(LaserCollider);
REGISTER(DragonNewtLaserLine);

void LaserCollider::OnTriggerStay(Collider& other) {
  constexpr Skip Spared =
      Skip::Enemies | Skip::Followers | Skip::Invincible | Skip::Bosses | Skip::Elites | Skip::IgnoresKnockback;
  Player* unit = TouchedUnit(other, executor, Spared);
  if (!unit) return;
  // The push runs from the unit to the segment, so this knockback pulls inward.
  unit->AddKnockBack(Direction(PositionOf(*unit), object->WorldPosition(), {1, 0}), KnockbackTime, KnockbackPower);
  // A unit with an EntireHP of 5000 is hit for 50 in each step.
  Hit(*unit, unit->EntireHP * 0.01, executor);
}

void DragonNewtLaserLine::Activate(Ref<Player> executor, int idx) {
  if (idx < 0 || idx >= std::ssize(Colliders)) return;
  Colliders[idx]->SetExecutor(executor);
  Colliders[idx]->object->Show();
}

void DragonNewtLaserLine::Deactivate() {
  for (const Ref<LaserCollider>& segment : Colliders) segment->object->Hide();
}

}  // namespace kestrune
