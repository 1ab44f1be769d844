/*
 * Stops AI and movement, enters the Skill state and returns a guard that undoes this. The caller
 * must keep the guard for as long as the pose should last.
 */
#include "game/skills/hero/cards/CastingPose.h"

#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Guards.h"

namespace kestrune {

Finally HoldCastingPose(Player& caster) {
  caster.StopAI();
  caster.StopNavMesh();
  caster.ActionState = ActionState::Skill;
  Play(caster, "idle_4", true);
  caster.Target = nullptr;
  return Undo(caster, [](Player& hero) {
    if (hero.IsDead()) return;
    hero.ActionState = ActionState::Idle;
    hero.StartAI();
    hero.StartNavMesh();
  });
}

}  // namespace kestrune
