/*
 * Sends the orb on pass after pass at a listed unit and strikes what it touches on the way. Init
 * must supply the targets before Chase looks for one.
 */
#include "game/skills/hero/objects/ChasingOrb.h"

#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Rosters.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

REGISTER(ChasingOrb);

void ChasingOrb::Init(Ref<Player> executor, double newDamage, const std::vector<SameUnit>& targets) {
  Executor = executor;
  damage = newDamage;
  targetList = targets;
}

Ref<Player> ChasingOrb::FindTarget() const {
  return ToughestOf(targetList);
}

Routine ChasingOrb::Chase() {
  isHoming = true;
  for (const double end = Time::Now() + maxLifeTime; Time::Now() < end;) {
    // A living target is kept even if another has become tougher; the list is searched again only
    // when there is none or it has died.
    if (!HasTarget() || Target->IsDead()) {
      const Ref<Player> next = FindTarget();
      // With nobody left the orb fades before its time.
      if (!next) break;
      TakeTarget(next);
    }
    co_await Pass(BaseSpeed, AccelSpeed, end);
  }
  co_await Seconds{0.3f};
  ReturnAfter(object, Anim->Set("off"));
}

void ChasingOrb::OnTriggerEnter(Collider& other) {
  Player* unit = isHoming ? TouchedUnit(other, Executor, Skip::Untouchable | Skip::Dead) : nullptr;
  if (!unit) return;
  Strike(*unit);
  PushAway(*unit, object->WorldPosition(), 0.15f, 3.5f);
}

}  // namespace kestrune
