/*
 * Strikes the units around its object once and leaves lasting damage on them.
 */
#include "game/skills/objects/BattleMageThunder.h"

#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

REGISTER(BattleMageThunder);

void BattleMageThunder::Attack(Player& executor, int effectCount, float effectTick, Ref<Template> effect) {
  // Rolled once before the loop, so all victims get the same number, both for the blow and for the
  // lasting damage.
  const double damage = RollAttack(executor, 1.5);
  for (Player& unit : VictimsInCircle(executor, object->WorldPosition(), 1.8f, Skip::Unhurtable)) {
    PushAway(unit, object->WorldPosition(), 0.2f, 2.5f, {1, 0});
    Hit(unit, damage, executor);
    unit.AddDotDamage(damage, effectCount, effectTick, &executor, {}, effect);
  }
}

}  // namespace kestrune
