#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

// A follower heals its leader three times by a fifth.
class Heal : public RoutineSkill {
  CONTENT(Heal);

 public:
  OPTIONAL_FIELD(Ref<Template>, HealFx);

 private:
  Routine SkillRoutine(Player& caster) const override {
    IdleAfter(*this, caster, Play(caster, "win"));
    const SameUnit healed = caster.FollowTarget;
    if (!healed.Get()) co_return;
    AttachEffect(HealFx, *healed.Get());
    for (int i = 0; i < 3; ++i) {
      co_await Seconds{0.3f};
      if (!healed.Alive()) co_return;
      HealShare(*healed.Get(), 0.2f, &caster);
    }
  }
};
REGISTER(Heal);

}  // namespace kestrune
