/*
 * Raises twenty stones one after another along a vertical line while the caster holds its casting
 * pose. Starting point and damage are fixed at the beginning and shared by all stones.
 */
#include "game/skills/hero/CardSkill.h"
#include "game/skills/hero/cards/CastingPose.h"
#include "game/skills/hero/objects/EarthWaveStone.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

// Rocks erupt in a column that runs up the field through the caster.
class EarthWave : public CardSkill {
  CONTENT(EarthWave);

 public:
  FIELD(Ref<Template>, EarthObj);

 private:
  Routine SkillRoutine(Player& caster) const override {
    PlaySound("EarthWave");
    const Finally pose = HoldCastingPose(caster);
    // The stones stand 2.1 apart, so the eighth comes up at the caster (7 * 2.1 = 14.7) and the
    // last 25.2 above it.
    const Vec3 start = PositionOf(caster) - Vec3(0, 14.7f);
    const double damage = caster.MaxAtkPower * GetDamageRate(caster);
    for (int i = 0; i < 20; ++i) {
      const Ref<Object> stone = ShowEffect(EarthObj, start + Vec3(0, 2.1f * i));
      stone->Get<EarthWaveStone>()->Init(&caster, damage);
      Skeleton& figure = FigureOf(stone);
      figure.ToRest();
      figure.Clear();
      ReturnAfter(stone, figure.Set("on"));
      co_await Seconds{0.1f};
    }
    co_await NextFrame{};
  }
};
REGISTER(EarthWave);

}  // namespace kestrune
