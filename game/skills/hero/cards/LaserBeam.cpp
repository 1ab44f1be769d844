/*
 * Sends two crosses of blasts out from the point where the caster stood at the cast, the second
 * turned by 45 degrees. The centre and the damage roll are fixed before the first blast and shared
 * by all, so neither a moving caster nor luck changes later ones.
 */
#include "engine/draw/DrawScope.h"
#include "game/skills/hero/CardSkill.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

// Pillars of light run outward in a cross, and then in a diagonal one.
class LaserBeam : public CardSkill {
  CONTENT(LaserBeam);

 public:
  FIELD(Ref<Template>, BeamObj);

 private:
  Routine SkillRoutine(Player& caster) const override {
    PlaySound("LaserBeam");
    const Vec3 center = PositionOf(caster);
    const double damage = RollAttack(caster, GetDamageRate(caster));
    co_await Cross(caster, center, damage, 0, 3);
    co_await Seconds{0.36f};
    // A diagonal step of 1.414 * 3 = 4.24 moves about 3 along each axis, which matches the rings
    // of the straight cross.
    co_await Cross(caster, center, damage, 45, 1.414f * 3);
  }

  Routine Cross(Player& caster, Vec3 center, double damage, float turn, float ringGap) const {
    for (int ring = 0; ring < 4; ++ring) {
      // The straight rings lie at 3, 6, 9 and 12 units.
      for (int arm = 0; arm < 4; ++arm) Burst(caster, center + AtAngle(turn + 90 * arm) * (ring * ringGap + 3), damage);
      co_await Seconds{0.14f};
    }
  }

  void Burst(Player& caster, Vec3 point, double damage) const {
    ShowBeam(point, "laser", Layer::Effects);
    ShowBeam(point, "shadow", Layer::Shadows);
    ShakeCamera(2, 0.12f);
    // Blasts reach 3.5 units and straight rings are only 3 apart, so one unit can be hit by
    // several.
    for (Player& unit : VictimsInCircle(caster, point, 3.5f, Skip::Invincible | Skip::OwnSide | Skip::Followers)) {
      PushAway(unit, point, 0.2f, 1.5f, {1, 0});
      Hit(unit, damage, caster);
    }
  }

  void ShowBeam(Vec3 point, std::string_view animation, Layer layer) const {
    // One template serves for both the light and its shadow, which differ in animation and drawing
    // layer.
    const Ref<Object> beam = ShowEffect(BeamObj, point, 3);
    beam->Get<DrawGroup>()->Layer = layer;
    FigureOf(beam).Set(animation);
  }
};
REGISTER(LaserBeam);

}  // namespace kestrune
