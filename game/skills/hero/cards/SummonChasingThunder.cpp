#include <array>

#include "game/skills/hero/CardSkill.h"
#include "game/skills/hero/cards/CastingPose.h"
#include "game/skills/hero/objects/ChasingThunder.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

// Lightning winds outward from the caster, in a square spiral that stands on its corner.
class SummonChasingThunder : public CardSkill {
  CONTENT(SummonChasingThunder);

 public:
  FIELD(Ref<Template>, ThunderObj);
  FIELD(int, ThunderCount, 20);
  FIELD(float, ThunderTick, 0.1f);
  FIELD(float, DistPerThunder, 2);
  // The steps of the four legs: left or right, up or down.
  FIELD(Vec3, lu, -1, 1);
  FIELD(Vec3, ld, -1, -1);
  FIELD(Vec3, ru, 1, 1);
  FIELD(Vec3, rd, 1, -1);

 private:
  Routine SkillRoutine(Player& caster) const override {
    const double damage = caster.MaxAtkPower * GetDamageRate(caster);
    const Finally pose = HoldCastingPose(caster);
    const std::array legs{lu, ld, rd, ru};
    Vec3 point = PositionOf(caster);
    for (int i = 0, turns = 0, steps = 0; i < ThunderCount; ++i) {
      point = point + legs.at(turns % 4) * DistPerThunder;
      Spawn<ChasingThunder>(ThunderObj, point)->Init(&caster, damage);
      PlaySound("SummonChasingThunder");
      // Every second leg is one step longer.
      if (++steps > turns / 2) {
        steps = 0;
        ++turns;
      }
      co_await Seconds{ThunderTick};
    }
  }
};
REGISTER(SummonChasingThunder);

}  // namespace kestrune
