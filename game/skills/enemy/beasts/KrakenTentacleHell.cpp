#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/objects/Tentacle.h"

namespace kestrune {

// A ring of tentacles guards the kraken while pairs of them rise at the target.
class KrakenTentacleHell : public RoutineSkill {
  CONTENT(KrakenTentacleHell);

 public:
  FIELD(Ref<Template>, MotionEffect);
  FIELD(Ref<Template>, TentacleObj);

 private:
  Routine SkillRoutine(Player& caster) const override {
    Play(caster, "skill_1_on");
    PlayNext(caster, "skill_1_idle", true);
    Borrowed pool = AttachEffect(MotionEffect, caster);
    FigureOf(pool.Get()).Set("skill_1_on");
    FigureOf(pool.Get()).Queue("skill_1_idle", true);
    co_await Seconds{0.5f};

    // The life times of the tentacles end with the cast at the latest.
    for (int i = 0; i < 5; ++i) Raise(caster, PositionOf(caster) + AtAngle(72 * float(i)) * 4.5f, 0.9f, 10);
    for (int pair = 0; pair < 6; ++pair) {
      for (int i = 0; i < 2 && caster.Target; ++i)
        Raise(caster, PositionOf(*caster.Target) + RandomInSquare() * 2, 1, 3);
      co_await Seconds{1};
    }
    co_await Seconds{4};

    pool.Release();
    IdleAfter(*this, caster, Play(caster, "skill_1_off"));
  }

  void Raise(Player& caster, Vec3 position, float scale, float lifeTime) const {
    Tentacle& tentacle = *Spawn<Tentacle>(TentacleObj, position, scale);
    tentacle.SetLifeTime(lifeTime);
    tentacle.Init(&caster, caster.MinAtkPower * 0.5);
  }
};
REGISTER(KrakenTentacleHell);

}  // namespace kestrune
