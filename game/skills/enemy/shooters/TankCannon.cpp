/*
 * Marks three points for 1.3 seconds, then plays the attack animation, at whose key Fire sends one
 * shell to each mark. The points are fixed before the wait, so the shells land where the warnings
 * were, even if the target has moved. A caster that dies during the warning does not fire.
 */
#include "game/battle/units/Projectile.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

// Three points at the target are marked, and a shell flies to each.
class TankCannon : public RoutineSkill {
  CONTENT(TankCannon);

 public:
  FIELD(float, DmgRate, 200);
  FIELD(std::string, Animation, "attack");
  FIELD(Ref<Template>, AreaFx);
  FIELD(Ref<Template>, AttackFx);
  FIELD(Ref<Template>, Projectile);

  double GetDamageRate() const { return DmgRate * 0.01; }

 private:
  using Points = std::array<Vec3, 3>;

  Routine SkillRoutine(Player& caster) const override {
    if (!TargetOf(caster)) co_return ReturnToIdle(caster, false);
    FaceTarget(caster);
    const Vec3 target = PositionOf(*caster.Target);
    const Points points{target + Vec3(0, 0.5f), target + RandomDirection() * 3, target + RandomDirection() * 3};
    for (const Vec3 point : points) {
      const Ref<Object> mark = ShowEffect(AreaFx, point);
      mark->SetLocalScale({1.25f, 1, 1});
      ReturnAfter(mark, 1.3f);
    }
    co_await Seconds{1.3f};
    if (caster.IsDead()) co_return;

    // The points are captured by copy: this routine ends just after the call, while the key comes
    // later, when a reference to them would dangle.
    IdleAfter(*this, caster, PlayWithKeys(caster, Animation, [this, &caster, points] { Fire(caster, points); }));
    AttachEffect(AttackFx, caster);
  }

  void Fire(Player& caster, const Points& points) const {
    for (const Vec3 point : points) {
      // The word `class` names the type, which the field Projectile hides here.
      class Projectile& shell = *Spawn<class Projectile>(Projectile, PositionOf(caster) + Vec3(0, 0.5f));
      shell.SetKnockbackPower(0.2f, 2.5f);
      shell.SetTargetPos(caster.Target, point, RollAttack(caster, GetDamageRate()), &caster);
    }
  }
};
REGISTER(TankCannon);

}  // namespace kestrune
