/*
 * Marks the cross ring by ring, waits a second, then raises the thorns in the same order. PointOf
 * works from the caster's present position, so marks and thorns agree as long as he stands still.
 * The stun runs in a routine of its own, Collapse, which waits for the strike animation.
 */
#include "game/skills/enemy/undead/BoneThorn.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

// A cross of thorns grows outward from the caster, who is stunned afterwards.
class SummonBoneThorn : public RoutineSkill {
  CONTENT(SummonBoneThorn);

 public:
  FIELD(Ref<Template>, ThornFx);
  FIELD(Ref<Template>, AreaFx);
  FIELD(Ref<Template>, MotionFx);
  FIELD(float, SelfStunTime, 5);
  // In percent of the target's full health, whoever is hit.
  FIELD(float, ReduceHPRate, 5);

 private:
  static constexpr int Rings = 8;
  static constexpr std::array<Vec3, 4> Arms{{{1, 0}, {0, -1}, {-1, 0}, {0, 1}}};

  static Vec3 PointOf(const Player& caster, Vec3 arm, int ring) {
    // Ring 0 lies 2.5 from the caster and ring 7 lies 16.5.
    return PositionOf(caster) + arm * (2 * float(ring) + 2.5f);
  }

  Routine SkillRoutine(Player& caster) const override {
    if (!TargetOf(caster)) co_return ReturnToIdle(caster, false);
    // Taken before the first wait, while the target is known to exist. At a rate of 5 and a full
    // health of 2000, each thorn carries 100.
    const double damage = ReduceHPRate * 0.01 * caster.Target->EntireHP;
    Play(caster, "skill_3");
    std::vector<Borrowed> markers;
    for (int ring = 0; ring < Rings; ++ring) {
      if (ring > 0) co_await Seconds{0.05f};
      for (const Vec3 arm : Arms) markers.emplace_back(ShowEffect(AreaFx, PointOf(caster, arm, ring), 0.5f));
    }
    co_await Seconds{1};

    AttachEffect(MotionFx, caster);
    // Awaiting the strike here would hold the thorns back until its end. Started apart, the stun
    // follows the animation while the thorns go on with their own timing of 0.83 seconds and then
    // 0.1 per ring.
    caster.StartRoutine(Collapse(caster, PlayWithKeys(caster, "skill_3hit", [] { ShakeCamera(1.5f, 0.4f); })));
    co_await Seconds{0.83f};

    markers.clear();
    for (int ring = 0; ring < Rings; ++ring) {
      for (const Vec3 arm : Arms) {
        const Ref<Object> thorn = ShowEffect(ThornFx, PointOf(caster, arm, ring), 1.2f + 0.04f * float(ring));
        thorn->Get<BoneThorn>()->SetExecutor(&caster, damage);
        // A thorn's stay is bound to its own attack animation, so the rings overlap.
        ReturnAfter(thorn, FigureOf(thorn).Set("attack"));
      }
      co_await Seconds{0.1f};
    }
  }

  // Stuns the caster once, whether the strike is played through or broken off.
  Routine Collapse(Player& caster, PlayedAnimation strike) const {
    co_await strike;
    SelfStun(caster, SelfStunTime);
  }
};
REGISTER(SummonBoneThorn);

}  // namespace kestrune
