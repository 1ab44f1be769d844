/*
 * Warns for 1.3 seconds, then Shock pushes and stuns those within 6 of the caster without hurting
 * them. Leap carries him up, lets a warning circle chase the target, and drops him on the landing
 * point, where a second Shock also deals damage. He is invincible from the howl until Leap is
 * over.
 */
#include "game/skills/enemy/Moves.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Victims.h"
#include "game/skills/kit/Warnings.h"

namespace kestrune {

// A stunning howl, a leap after the target, and a stunning landing.
class ZombieKnightHowl : public RoutineSkill {
  CONTENT(ZombieKnightHowl);

 public:
  FIELD(Ref<Template>, AreaFx);
  FIELD(Ref<Template>, HowlFx);
  FIELD(Ref<Template>, MotionFx);

 private:
  Routine SkillRoutine(Player& caster) const override {
    if (!TargetOf(caster)) co_return ReturnToIdle(caster, false);
    Play(caster, "idle", true);
    const Ref<Object> around = ShowEffect(AreaFx, PositionOf(caster), 1.6f);
    FillWarning(around);
    ReturnAfter(around, 1.3f);
    co_await Seconds{1.3f};
    // This wait comes before the invincibility, so he can die in it.
    if (caster.IsDead()) co_return;

    Play(caster, "skill_1_1");
    AttachEffect(HowlFx, caster);
    Finally invincible = HoldFlag(caster, &Player::Invincible);
    Shock(caster, false);
    co_await Seconds{1};

    co_await Leap(caster);
    invincible.Release();
    ShakeCamera(1.5f, 0.3f);
    AttachEffect(HowlFx, caster);
    Shock(caster, true);
    ReturnToIdle(caster, false);
  }

  Routine Leap(Player& caster) const {
    const Finally inAir = HoldAgent(caster);
    const Vec3 start = PositionOf(caster);
    Tween rise = Tween::Move(caster.object, start + Vec3(0, 200), 1.6f).Ease(Ease::InOutSine);
    Spring(caster);
    co_await Seconds{0.2f};

    // If the target is gone, he comes down where he started.
    Vec3 landing = caster.Target ? PositionOf(*caster.Target) : start;
    const Borrowed warning = ShowEffect(AreaFx, landing, 1.6f);
    Skeleton& circle = FigureOf(warning.Get());
    // Once the circle is filled, its figure runs at 2.4 times the speed, which hurries the queued
    // blink.
    FillWarning(warning.Get()).OnComplete(&circle, [&circle] { circle.TimeScale = 2.4f; });
    ReturnAfter(warning.Get(), circle.Queue("area_blink"));
    co_await ChaseTarget(caster, warning, 9, 0.6f, landing);

    // The rise and the drop move the same object, so the rise must end before the drop begins,
    // finished or not.
    rise.Kill();
    const Tween drop = DropOnto(caster, landing, 1.2f);
    co_await Seconds{0.5f};
    Spring(caster);
    // Holds Leap back until the fall is over, so that the second Shock is centred on the landing
    // place.
    co_await drop;
  }

  void Spring(Player& caster) const {
    Play(caster, "skill_1_2");
    AttachEffect(MotionFx, caster);
  }

  static void Shock(Player& caster, bool hurts) {
    for (Player& unit : VictimsInCircle(caster, PositionOf(caster), 6, Skip::Unpushable)) {
      PushAway(unit, PositionOf(caster), 0.15f, 5);
      if (hurts) Hit(unit, caster.MinAtkPower, caster);
      Stun(unit, 2);
    }
  }
};
REGISTER(ZombieKnightHowl);

}  // namespace kestrune
