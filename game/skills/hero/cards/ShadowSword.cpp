#include "game/skills/hero/CardSkill.h"
#include "game/skills/hero/SwordRing.h"

namespace kestrune {

// Two rings of eight swords, one after the other.
class ShadowSword : public CardSkill {
  CONTENT(ShadowSword);

 public:
  FIELD(Ref<Template>, SwordObj);
  // The speed of the swords that find no target.
  FIELD(float, speed);

 private:
  Routine SkillRoutine(Player& caster) const override {
    for (int wave = 0; wave < 2; ++wave) {
      SwordRing ring(caster);
      co_await ring.Form(SwordObj, 8, wave, 0.85f);
      const double damage = caster.MaxAtkPower * GetDamageRate(caster);
      ring.Release(damage, damage, speed);
    }
  }
};
REGISTER(ShadowSword);

}  // namespace kestrune
