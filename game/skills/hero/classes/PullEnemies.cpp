/*
 * Pulls a fixed set of opponents toward a moving goal, one step a frame. The victims are picked
 * once at the start, so units that come near later are not dragged.
 */
#include "game/skills/hero/classes/PullEnemies.h"

#include "game/skills/kit/Binding.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Rosters.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

Routine PullEnemies(Player& caster, SameUnit center, float radius, float speed) {
  Vec3 goal = PositionOf(*center.Get());
  const Binding bound(Snapshot(VictimsInCircle(caster, goal, radius, Skip::Unpushable)),
                      Skip::Immovable | Skip::Bosses);
  for (float time = 0; time < 0.5f;) {
    time += Time::Delta();
    // Once the center is gone, the pull goes on toward its last known position.
    if (center.Get()) goal = PositionOf(*center.Get());
    for (const SameUnit& listed : bound.Units())
      if (Player* unit = listed.Alive()) unit->StepTo(goal, speed);
    co_await NextFrame{};
  }
}

}  // namespace kestrune
