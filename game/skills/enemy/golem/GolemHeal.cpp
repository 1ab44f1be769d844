#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

// Two quick heals of the caster itself.
class GolemHeal : public RoutineSkill {
  CONTENT(GolemHeal);

 public:
  OPTIONAL_FIELD(Ref<Template>, BuffFx);
  OPTIONAL_FIELD(Ref<Template>, HealFx);
  // The share of the caster's full health that each heal gives.
  FIELD(float, HealAmount, 0.1f);

 private:
  Routine SkillRoutine(Player& caster) const override {
    IdleAfter(*this, caster, Play(caster, "win"));
    AttachEffect(BuffFx, caster);
    AttachEffect(HealFx, caster);
    for (int i = 0; i < 2; ++i) {
      co_await Seconds{0.3f};
      if (caster.IsDead()) co_return;
      HealShare(caster, HealAmount);
      Root::Instance()->HUD->StageUI->SetBossHealthFraction(&caster);
    }
  }
};
REGISTER(GolemHeal);

}  // namespace kestrune
