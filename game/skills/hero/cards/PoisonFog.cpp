/*
 * Grows a cloud at a fixed point and then hurts whoever is inside it at each pulse. The victims
 * are looked up anew every time, so the cloud catches units that walk in later and spares those
 * that have left.
 */
#include "engine/tween/Tween.h"
#include "game/skills/hero/CardSkill.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

// A cloud where the caster stood poisons all within 10 units, every half second for 5 s.
class PoisonFog : public CardSkill {
  CONTENT(PoisonFog);

 public:
  FIELD(Ref<Template>, PoisonBombEffect);
  FIELD(Ref<Template>, PoisonEffect);

 private:
  Routine SkillRoutine(Player& caster) const override {
    constexpr float Growth = 0.5f, Duration = 5, Pulse = 0.5f;
    const Vec3 center = PositionOf(caster);
    Tween::Scale(ShowEffect(PoisonBombEffect, center, 0), 1, Growth);
    PlaySound("PoisonFog");
    co_await Seconds{Growth};
    // The tick starts full, so the first pulse comes with the first frame after the growth.
    for (float elapsed = 0, tick = Pulse; elapsed < Duration;) {
      elapsed += Time::Delta();
      tick += Time::Delta();
      if (tick >= Pulse) {
        // The overshoot is dropped: with frames of 0.2 s a pulse comes every 0.6 s.
        tick = 0;
        Poison(caster, center);
      }
      co_await NextFrame{};
    }
  }

  void Poison(Player& caster, Vec3 center) const {
    const float rate = GetDamageRate(caster);
    for (Player& unit : VictimsInCircle(caster, center, 10, Skip::Unhurtable)) {
      FollowEffect(PoisonEffect, unit);
      unit.IsPoisoned = true;
      Hit(unit, RollAttack(caster, rate), caster);
    }
  }
};
REGISTER(PoisonFog);

}  // namespace kestrune
