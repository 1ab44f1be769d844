/*
 * Lets a cast begin only with a target, and gives derived skills one shared way to play their
 * animation.
 */
#include "game/skills/hero/HeroMove.h"

#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/PlayOut.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

REGISTER(HeroMove);

void HeroMove::Execute(Player& caster) const {
  if (TargetOf(caster))
    RoutineSkill::Execute(caster);
  else
    GiveUp(caster);
}

// Animation, effect and atKey are taken by value because the coroutine runs on after the call;
// references to a caller's temporaries would dangle after the first suspension.
Routine HeroMove::Perform(Player& caster, std::string animation, Ref<Template> effect,
                          std::function<void(std::string_view)> atKey) const {
  const Borrowed attackFx = AttachEffect(effect, caster);
  caster.SkeletonAnim()->TimeScale = 1;
  co_await PlayOut(caster, animation, atKey, [&] {
    caster.SkeletonAnim()->TimeScale = 1;
    ReturnToIdle(caster, false);
  });
}

}  // namespace kestrune
