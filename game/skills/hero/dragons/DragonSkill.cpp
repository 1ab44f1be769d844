/*
 * Helpers on which the dragon skills build: the arena test decides whom a dragon follows, and
 * Approach steers by that choice.
 */
#include "game/skills/hero/dragons/DragonSkill.h"

#include "game/battle/stage/StageManager.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"

namespace kestrune {

REGISTER(DragonSkill);

bool DragonSkill::IsArena() {
  const StageManager* stage = StageManager::Instance();
  // Without a stage this counts as no arena.
  return stage && stage->IsPVP;
}

Ref<Player> DragonSkill::GetFollowTarget(const Player& executor) {
  if (!IsArena()) return executor.FollowTarget;
  // IsArena has just found a stage, so Instance() is not null here.
  return executor.IsEnemy ? StageManager::Instance()->PVPHero : StageManager::Instance()->Hero;
}

Routine DragonSkill::Approach(Player& dragon, float seconds, float speedFactor, float growth) {
  for (float elapsed = 0; elapsed < seconds;) {
    dragon.CharacterSize += growth * Time::Delta();
    // The hero is looked up anew each frame. Without one the dragon stays where it is, but time
    // and growth go on.
    if (const Ref<Player> hero = GetFollowTarget(dragon)) {
      dragon.LookAtTargetPos(PositionOf(*hero));
      dragon.StepTo(PositionOf(*hero), dragon.MoveSpeed * speedFactor);
    }
    elapsed += Time::Delta();
    co_await NextFrame{};
  }
}

Finally DragonSkill::HideFigure(Player& dragon) {
  const Ref<Object> figure = dragon.NormalAnim->object;
  figure->Hide();
  return Finally([figure] {
    if (figure) figure->Show();
  });
}

}  // namespace kestrune
