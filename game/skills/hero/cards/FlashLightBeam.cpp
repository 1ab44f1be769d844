/*
 * Raises a red glow on the caster, sends out volleys of beams at its height, and lets it fade
 * again. The routine waits for the glow at both ends, and its two guards undo the pose and the
 * glow when it ends, even if it is cut short.
 */
#include <algorithm>
#include <cmath>

#include "engine/base/Random.h"
#include "game/skills/hero/CardSkill.h"
#include "game/skills/hero/cards/CastingPose.h"
#include "game/skills/hero/objects/FlashLight.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

// The caster glows red, and volleys of beams break out of it in all directions.
class FlashLightBeam : public CardSkill {
  CONTENT(FlashLightBeam);

 public:
  FIELD(Ref<Template>, BeamObj);
  FIELD(int, EmitCount, 3);
  FIELD(int, BeamCount, 5);

 private:
  static constexpr Color Red{1, 0, 0, 1};
  static constexpr Vec3 Chest{0, 0.5f};

  Routine SkillRoutine(Player& caster) const override {
    constexpr float VolleyGap = 0.15f, FullGlow = 3;
    const Finally pose = HoldCastingPose(caster);
    const Finally glow = Undo(caster, [](Player& hero) { hero.SetSkeletonEmission(Red, 0); });
    PlaySound("FlashLightBeam");
    co_await Glow(caster, 0, FullGlow, 0.3f);
    for (int volley = 0; volley < EmitCount; ++volley) {
      // The step is 360 / (3 * 5) = 24 whole degrees by default, so the second beam of the second
      // volley gets (1 + 5) * 24 = 144 plus a random offset of its own.
      for (int i = 0; i < BeamCount; ++i)
        Emit(caster, float(Random::Range(-60, 60) + (i + BeamCount * volley) * (360 / (EmitCount * BeamCount))));
      co_await Seconds{VolleyGap};
    }
    // Three volleys take 0.45 s, so 0.55 s are left and the fade begins 1 s after the first
    // volley.
    co_await Seconds{1 - EmitCount * VolleyGap};
    co_await Glow(caster, FullGlow, 0, 0.8f);
  }

  static Routine Glow(Player& caster, float from, float to, float seconds) {
    // Time is added before the colour is set and the share is capped at 1, so the last step lands
    // exactly on `to`.
    for (float elapsed = 0; elapsed < seconds;) {
      elapsed += Time::Delta();
      caster.SetSkeletonEmission(Red, std::lerp(from, to, std::min(elapsed / seconds, 1.0f)));
      co_await NextFrame{};
    }
  }

  void Emit(Player& caster, float degrees) const {
    if (caster.IsDead()) return;
    FlashLight& beam = *HangEffect(BeamObj, caster.object, AtAngle(degrees) * 2 + Chest)->Get<FlashLight>();
    // Unmirrored in the world, and pointing away from the caster either way.
    beam.object->SetLocalScale({FacingOf(caster).x, 1, 1});
    beam.object->SetLocalTurn(caster.LooksRight() ? degrees : degrees + 180);
    PlayOpening(*beam.Anim);
    beam.Init(&caster, caster.MaxAtkPower * GetDamageRate(caster));
  }
};
REGISTER(FlashLightBeam);

}  // namespace kestrune
