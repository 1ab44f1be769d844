/*
 * Hurts the units within 3 of its object 0.45 s after Init and pushes them away from that point.
 */
#include "game/skills/hero/objects/ChasingThunder.h"

#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

REGISTER(ChasingThunder);

Routine ChasingThunder::Strike(Ref<Player> executor, double damage) {
  co_await Seconds{0.45f};
  // The executor may have gone during the wait.
  if (!executor) co_return;
  for (Player& unit : VictimsInCircle(*executor, object->WorldPosition(), 3, Skip::Unhurtable)) {
    Hit(unit, damage, executor);
    PushAway(unit, object->WorldPosition(), 0.15f, 3);
  }
}

}  // namespace kestrune
