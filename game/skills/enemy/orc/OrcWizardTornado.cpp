/*
 * Warns at four points and, 1.4 seconds later, spawns a tornado at each of the same points. The
 * damage and the centre are fixed before the wait, so a target that moves away in that time draws
 * neither the circles nor the tornadoes after it.
 */
#include "engine/base/Random.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Warnings.h"
#include "game/skills/projectiles/TornadoProjectile.h"

namespace kestrune {

// Four standing tornadoes at the target.
class OrcWizardTornado : public RoutineSkill {
  CONTENT(OrcWizardTornado);

 public:
  FIELD(float, DmgRate, 150);
  FIELD(Ref<Template>, AreaFx);
  FIELD(Ref<Template>, Tornado);

  double GetDamageRate() const { return DmgRate * 0.01; }

 private:
  using Layout = std::array<Vec3, 4>;
  // Offsets from a centre one unit above the target's position. The two layouts differ in one
  // point: this one has the centre itself, the other has the point 3.5 above it.
  static constexpr Layout OnTarget{{{0, 0}, {5, 0}, {0, -3.5f}, {-5, 0}}};
  static constexpr Layout AroundTarget{{{5, 0}, {0, -3.5f}, {-5, 0}, {0, 3.5f}}};

  Routine SkillRoutine(Player& caster) const override {
    if (!TargetOf(caster)) co_return ReturnToIdle(caster, false);
    const double damage = RollAttack(caster, GetDamageRate());
    const Layout& layout = Random::Range(0, 3) == 1 ? AroundTarget : OnTarget;
    const Vec3 center = PositionOf(*caster.Target) + Vec3(0, 1);
    for (const Vec3 offset : layout) WarnCircle(AreaFx, center + offset);
    co_await Seconds{1.4f};

    for (const Vec3 offset : layout)
      Spawn<OrcWizardTornadoProjectile>(Tornado, center + offset)->SetTargetPos(&caster, damage);
    ReturnToIdle(caster, false);
  }
};
REGISTER(OrcWizardTornado);

}  // namespace kestrune
