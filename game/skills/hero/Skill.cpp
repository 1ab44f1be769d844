/*
 * Puts a unit back into its idle state and animation after a cast, but leaves a dead one as it is.
 */
#include "game/skills/hero/Skill.h"

#include "engine/skeleton/Skeleton.h"
#include "game/battle/units/Player.h"

namespace kestrune {

REGISTER(Skill);

void Skill::ReturnToIdle(Player& executor, bool isLoop) const {
  if (executor.IsDead()) return;
  executor.ActionState = ActionState::Idle;
  executor.SkeletonAnim()->Set("idle", isLoop);
}

}  // namespace kestrune
