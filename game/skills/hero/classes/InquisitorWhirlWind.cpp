#include "game/skills/hero/HeroMove.h"
#include "game/skills/hero/PlayerBuff.h"
#include "game/skills/kit/CameraMoves.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

// The caster becomes a giant for a while.
class InquisitorWhirlWind : public HeroMove {
  CONTENT(InquisitorWhirlWind);

 public:
  FIELD(Ref<Template>, TransformFx);
  FIELD(Ref<Template>, AuraFx);
  FIELD(float, BuffTime);
  // 0.5 raises the highest attack by half.
  FIELD(float, BuffRatio);

 private:
  Routine SkillRoutine(Player& caster) const override {
    const Finally closeUp = CloseUpOn(caster);
    caster.Get<PlayerBuff>()->DoGiantBuff(BuffRatio, BuffTime, AttachEffect(AuraFx, caster));
    co_await Perform(caster, "skill_black_knight", TransformFx);
  }
};
REGISTER(InquisitorWhirlWind);

}  // namespace kestrune
