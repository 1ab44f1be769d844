/*
 * Pushes a touched unit away from the thorn and deals it the damage stored by SetExecutor, which
 * must be called first.
 */
#include "game/skills/enemy/undead/BoneThorn.h"

#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

REGISTER(BoneThorn);

void BoneThorn::SetExecutor(Ref<Player> caster, double newDamage) {
  executor = caster;
  damage = newDamage;
}

void BoneThorn::OnTriggerEnter(Collider& other) {
  Player* unit = TouchedUnit(other, executor, Skip::Followers | Skip::Invincible | Skip::Enemies);
  // Once the executor has died, his thorns no longer hurt.
  if (!unit || executor->IsDead()) return;
  PushAway(*unit, object->WorldPosition(), 0.4f, 4);
  unit->AddDamage(damage, 0, executor, false, false);
  ShowHit(HitFx, *unit);
}

}  // namespace kestrune
