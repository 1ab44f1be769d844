#include "game/skills/hero/HeroMove.h"
#include "game/skills/kit/CameraMoves.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/objects/BlackWizardTentacle.h"

namespace kestrune {

// Three tentacles rise around the caster and fight on their own.
class BlackWizardWhirlWind : public HeroMove {
  CONTENT(BlackWizardWhirlWind);

 public:
  FIELD(Ref<Template>, TransformFx);
  FIELD(Ref<Template>, Tentacle);
  // In percent of the caster's highest attack.
  FIELD(float, DmgRate, 150);

  float GetDamageRate() const { return DmgRate / 100; }

 private:
  Routine SkillRoutine(Player& caster) const override {
    const Finally closeUp = CloseUpOn(caster);
    for (const float degrees : {90, 210, 330}) {
      auto& tentacle = *Spawn<BlackWizardTentacle>(Tentacle, PositionOf(caster) + AtAngle(degrees) * 5);
      tentacle.Initialize(&caster, caster.MaxAtkPower * GetDamageRate());
      tentacle.StartAttack();
    }
    co_await Perform(caster, "skill_black_wizard", TransformFx);
  }
};
REGISTER(BlackWizardWhirlWind);

}  // namespace kestrune
