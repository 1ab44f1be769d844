/*
 * Shows a warning for two seconds, moves the scythe out and back along a fixed line, and ends with
 * ThrowSickles if there is still a target. The origin and the aim are taken before the warning, so
 * Reap tests the direction that was shown. Both legs share `t`, which counts up on the way out and
 * down on the way back, and `position`, from which the sickles later start.
 */
#include "engine/tween/Tween.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Warnings.h"
#include "game/skills/weapons/TrapProjectile.h"

namespace kestrune {

// A giant scythe flies out through a warned cone and back, and breaks into four traps around the target.
class ReaperDeathScythe : public RoutineSkill {
  CONTENT(ReaperDeathScythe);

 public:
  FIELD(Ref<Template>, AreaFx);
  FIELD(Ref<Template>, SkillFx);
  FIELD(Ref<Template>, SikleProj);
  FIELD(Ref<Template>, CircularAreaFx);

 private:
  Routine SkillRoutine(Player& caster) const override {
    if (!TargetOf(caster)) co_return ReturnToIdle(caster, false);
    Play(caster, "win", true);
    FaceTarget(caster);
    const Vec3 origin = PositionOf(caster), aim = Direction(origin, PositionOf(*caster.Target));
    WarnAlong(AreaFx, origin, AngleOf(aim), {0, 0}, {1, 1});
    co_await Seconds{2};

    Play(caster, "skill_2", true);
    PlaySound("057_missile");
    Vec3 position = PositionOf(caster);
    const Borrowed scythe = ShowEffect(SkillFx, position, 0);
    FigureOf(scythe.Get()).TimeScale = 3;
    FigureOf(scythe.Get()).Set("on", true);
    Tween::Scale(scythe.Get(), 1.8f, 0.8f);
    // Outlasts the flight of about 0.8 + 1 + 0.4 = 2.2 seconds, but not the throwing of the
    // sickles after it.
    ReturnAfter(scythe.Get(), 2.66f);
    // The position moves on even if the scythe is gone, because ThrowSickles needs it.
    const auto fly = [&](float speed) {
      position += aim * speed * Time::Delta();
      if (scythe.Get()) scythe->SetWorldPosition(position);
    };

    float t = 0;
    // The scythe covers about 8 units, and Reap is tried from 0.3 seconds on. A miss leaves hasHit
    // false, so it is tried again in the next frame, but a leg hits at most once.
    for (bool hasHit = false; t < 0.8f;) {
      fly(10);
      t += Time::Delta();
      if (!hasHit && t > 0.3f) hasHit = Reap(caster, origin, aim, 1);
      co_await NextFrame{};
    }
    co_await Seconds{1};

    if (scythe.Get()) Tween::Scale(scythe.Get(), 1, 0.4f);
    // Time and speed are both doubled: 0.4 seconds at 20 make the same 8 units, which brings the
    // scythe back to about where it started.
    for (bool hasHit = false; t > 0;) {
      fly(-20);
      t -= 2 * Time::Delta();
      if (!hasHit && t < 0.4f) hasHit = Reap(caster, origin, aim, -1);
      co_await NextFrame{};
    }
    if (TargetOf(caster)) co_await ThrowSickles(caster, position);
    ReturnToIdle(caster, false);
  }

  // Strikes only the target, if it is in the cone. An `outward` of 1 pushes it away, and -1 draws it in.
  static bool Reap(Player& caster, Vec3 origin, Vec3 aim, float outward) {
    Player* target = TargetOf(caster);
    if (!target || !IsInCone(origin, aim, PositionOf(*target), 10, 30)) return false;
    target->AddKnockBack(Direction(origin, PositionOf(*target)) * outward, 0.5f, 12);
    // A tenth of the target's own full health, whatever the caster's attack.
    Hit(*target, target->EntireHP * 0.1, caster);
    return true;
  }

  Routine ThrowSickles(Player& caster, Vec3 from) const {
    std::array<Vec3, 4> points;
    // The angles are 90, 170, 250 and 330, which leaves a wider gap of 120 degrees between the
    // last and the first.
    for (int i = 0; i < 4; ++i) points.at(i) = PositionOf(*caster.Target) + AtAngle(90 + 80 * float(i)) * 6;
    for (const Vec3 point : points) WarnCircle(CircularAreaFx, point, 0.5f, 1.3f);
    co_await Seconds{1};

    for (const Vec3 point : points) {
      TrapProjectile& trap = *Spawn<TrapProjectile>(SikleProj, from);
      Tween::Move(trap.object, point, 0.5f)
          .OnDone(&trap, [&trap, owner = Ref<Player>(&caster), damage = caster.MinAtkPower] {
            trap.SetExecutor(owner, damage);
          });
    }
  }
};
REGISTER(ReaperDeathScythe);

}  // namespace kestrune
