/*
 * Arms a trigger zone with a delay. SetExecutor stores who strikes and how hard, then switches the
 * collider off, and a routine switches it on again, after which units that enter are handled one
 * by one.
 */
#include "game/skills/objects/GorillaSkillFx.h"

#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

REGISTER(GorillaSkillFx);

namespace {

Routine EnableLater(Ref<Collider> zone) {
  co_await Seconds{0.3f};
  zone->SetEnabled(true);
}

}  // namespace

void GorillaSkillFx::SetExecutor(Ref<Player> player, double newDamage) {
  Executor = player;
  damage = newDamage;
  Get<Collider>()->SetEnabled(false);
  EnableCollider();
}

void GorillaSkillFx::EnableCollider() {
  StartRoutine(EnableLater(Get<Collider>()));
}

void GorillaSkillFx::OnTriggerEnter(Collider& other) {
  Player* unit = TouchedUnit(other, Executor, Skip::Dead | Skip::Invincible | Skip::Followers | Skip::Bosses);
  if (!unit) return;
  PushAway(*unit, object->WorldPosition(), 0.4f, 8);
  // The push above has already moved units of both sides; damage needs a different IsEnemy.
  if (unit->IsEnemy != Executor->IsEnemy) Hit(*unit, damage, Executor);
}

}  // namespace kestrune
