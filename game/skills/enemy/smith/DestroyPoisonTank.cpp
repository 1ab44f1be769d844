/*
 * Takes a tank that is not yet destroyed, runs to its TargetPoint at 1.5 times the normal speed,
 * and calls Boom on it once the attack animation is over. The damage is rolled before that
 * animation and handed to the tank, which deals it through its cloud.
 */
#include "engine/scene/World.h"
#include "game/skills/enemy/smith/WaterTank.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

// The smith runs to a tank that is still whole, and smashes it.
class DestroyPoisonTank : public RoutineSkill {
  CONTENT(DestroyPoisonTank);

 public:
  // How near to the tank's point he stops.
  FIELD(float, Dist, 0.1f);
  FIELD(float, DmgRate, 200);
  FIELD(Ref<Template>, MotionFx);

  double GetDamageRate() const { return DmgRate * 0.01; }

 private:
  Routine SkillRoutine(Player& caster) const override {
    constexpr int TankText = 105024;
    Ref<WaterTank> tank;
    World::Get().ForEach<WaterTank>([&](WaterTank& found) {
      // Keeps the first tank found, which need not be the nearest.
      if (!tank && !found.IsDestroyed) tank = &found;
    });
    if (!tank) co_return ReturnToIdle(caster, false);
    Speak(caster, TankText);
    Play(caster, "dash", true);
    const Finally straight = HoldAgent(caster);
    // Both positions are copied before the run, so the loop does not touch the tank, which could
    // vanish on the way.
    const Vec3 point = tank->TargetPoint->WorldPosition(), tankPosition = tank->object->WorldPosition();
    caster.LookAtTargetPos(point);
    while (Distance(PositionOf(caster), point) > Dist) {
      caster.StepTo(point, caster.MoveSpeed * 1.5f);
      co_await NextFrame{};
      if (caster.IsDead()) co_return;
    }

    caster.LookAtTargetPos(tankPosition);
    AttachEffect(MotionFx, caster);
    const double damage = RollAttack(caster, GetDamageRate());
    co_await Play(caster, "attack1");
    // The tank or the caster may have gone during the run or the animation.
    if (tank && !caster.IsDead()) tank->Boom(caster, damage);
    ReturnToIdle(caster, false);
  }
};
REGISTER(DestroyPoisonTank);

}  // namespace kestrune
