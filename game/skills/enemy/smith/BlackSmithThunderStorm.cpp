/*
 * After a charge of 1.5 seconds, ThunderEffect runs once per ring, and each ring is awaited, so
 * the next warnings appear after the last strokes have fallen. A ring takes 0.8 + 0.2 = 1 second.
 * The guard against knockback and the charge effect are held until the routine ends.
 */
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/objects/BattleMageThunder.h"

namespace kestrune {

// Four widening rings of lightning around the smith, who is stunned afterwards.
class BlackSmithThunderStorm : public RoutineSkill {
  CONTENT(BlackSmithThunderStorm);

 public:
  FIELD(Ref<Template>, ThunderFx);
  // The damage over time that a stroke leaves.
  FIELD(int, EffectCount, 3);
  FIELD(float, EffectTick, 0.5f);
  OPTIONAL_FIELD(Ref<Template>, ElectronicFx);
  FIELD(Ref<Template>, Areafx);
  FIELD(Ref<Template>, MotionFx);
  FIELD(float, SelfStunTime, 5);

 private:
  Routine SkillRoutine(Player& caster) const override {
    constexpr int SpentText = 105023;
    Play(caster, "skill_1", true);
    const Finally firm = HoldFlag(caster, &Player::IgnoreKnockback);
    const Borrowed charge = AttachEffect(MotionFx, caster);
    co_await Seconds{1.5f};
    for (int ring = 0; ring < 4; ++ring) co_await ThunderEffect(caster, ring);
    SelfStun(caster, SelfStunTime);
    Speak(caster, SpentText);
  }

  Routine ThunderEffect(Player& caster, int ring) const {
    // Whole-number division: 6, 7, 8 and 9 points give steps of 60, 51, 45 and 40 degrees. With 7
    // points the last gap is 360 - 6 * 51 = 54.
    const int count = ring + 6, step = 360 / count;
    std::vector<Vec3> points;
    std::vector<Borrowed> warnings;
    for (int j = 0; j < count; ++j) {
      // The radius grows from 4.5 to 13.5. The points are stored so that the strokes fall where
      // the warnings stood.
      points.push_back(PositionOf(caster) + AtAngle(float(step * j)) * (4.5f + 3 * float(ring)));
      warnings.emplace_back(ShowEffect(Areafx, points.back(), 1.2f));
    }
    co_await Seconds{0.8f};

    warnings.clear();
    ShakeCamera(1.5f, 0.4f);
    PlaySound("Thunder_Hit");
    for (const Vec3 point : points)
      Spawn<BattleMageThunder>(ThunderFx, point, 1.66f + 0.5f * float(ring))
          ->Attack(caster, EffectCount, EffectTick, ElectronicFx);
    co_await Seconds{0.2f};
  }
};
REGISTER(BlackSmithThunderStorm);

}  // namespace kestrune
