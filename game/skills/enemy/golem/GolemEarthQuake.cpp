/*
 * Runs the leap as one coroutine: the caster becomes invincible, rises, waits while a warning
 * follows the target, and drops on the final landing point. A key of the stomp animation calls
 * Quake for the impact, and RainStones then strikes around the place where the target stands by
 * that time. Recover runs beside the main routine, so the invincibility ends with the stomp
 * animation and not with the last stone.
 */
#include "game/skills/enemy/Moves.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Victims.h"
#include "game/skills/kit/Warnings.h"

namespace kestrune {

// The golem leaps out of sight, comes down where its warning has chased the target to, and shakes six stones loose.
class GolemEarthQuake : public RoutineSkill {
  CONTENT(GolemEarthQuake);

 public:
  FIELD(Ref<Template>, AreaObject);
  FIELD(Ref<Template>, SkillFxPrefab);
  FIELD(Ref<Template>, StoneFxPrefab);
  FIELD(Ref<Template>, CrackFx);

 private:
  Routine SkillRoutine(Player& caster) const override {
    if (!TargetOf(caster)) co_return ReturnToIdle(caster, false);
    Finally invincible = HoldFlag(caster, &Player::Invincible);
    Play(caster, "win", true);
    co_await Seconds{1};

    const Vec3 start = PositionOf(caster);
    Finally inAir = HoldAgent(caster);
    Tween::Move(caster.object, start + Vec3(0, 200), 0.4f).Ease(Ease::InQuint);
    co_await Seconds{0.2f};

    // The target can be lost during the rise; the warning then begins at the take-off point.
    Vec3 landing = caster.Target ? PositionOf(*caster.Target) : start;
    const Borrowed warning = ShowEffect(AreaObject, landing, 1.4f);
    Skeleton& circle = FigureOf(warning.Get());
    FillWarning(warning.Get(), 0.5f).OnComplete(&circle, [&circle] { circle.TimeScale = 1; });
    ReturnAfter(warning.Get(), circle.Queue("area_blink"));
    co_await ChaseTarget(caster, warning, 6, 2.666f, landing);

    // The handler copies landing, so it must not be set up before the chase is over.
    const PlayedAnimation stomp = PlayWithKeys(caster, "skill_1", [this, &caster, landing] { Quake(caster, landing); });
    // The hold moves into Recover, whose frame keeps it until the stomp has played; left here, it
    // would last through the stones.
    caster.StartRoutine(Recover(caster, stomp, std::move(invincible)));
    co_await DropOnto(caster, landing, 1);
    caster.SkeletonAnim()->TimeScale = 1;
    inAir.Release();
    ShakeCamera(1.5f, 0.3f);
    co_await NextFrame{};
    if (caster.Target) co_await RainStones(caster, PositionOf(*caster.Target));
  }

  static Routine Recover(Player& caster, PlayedAnimation stomp, Finally invincible) {
    co_await stomp;
    invincible.Release();
    SelfStun(caster, 5);
  }

  void Quake(Player& caster, Vec3 landing) const {
    constexpr float Radius = 4;
    PlaySound("golem_skill");
    AttachEffect(SkillFxPrefab, caster, 2.4f);
    ShowEffect(CrackFx, landing, 2);
    if (Player* target = TargetOf(caster); target && Distance(landing, PositionOf(*target)) < Radius)
      Hit(*target, target->EntireHP * 0.1, caster);
    constexpr Skip Spared = Skip::Dead | Skip::Invincible | Skip::Followers | Skip::Caster;
    // Quake takes health from the target alone, but pushes each unit found in the circle.
    for (Player& unit : VictimsInCircle(caster, landing, Radius, Spared))
      PushAway(unit, PositionOf(caster), 0.5f, 5, FacingOf(caster));
  }

  Routine RainStones(Player& caster, Vec3 center) const {
    std::array<Vec3, 6> stones{center};
    // Stone 0 stays on the center; stones 1 to 5 lie 3 units out, at 72, 144, 216, 288 and 360
    // degrees.
    for (int i = 1; i < 6; ++i) stones.at(i) = center + AtAngle(72.0f * float(i)) * 3;
    for (const Vec3 stone : stones) WarnCircle(AreaObject, stone, 0.6f);
    co_await Seconds{1.333f};

    PlaySound("golem_missile");
    for (const Vec3 stone : stones) {
      ShowEffect(StoneFxPrefab, stone);
      // Each stone looks for victims by itself, and neighboring circles overlap, so a unit between
      // two stones can take the 8% twice.
      for (Player& unit : VictimsInCircle(caster, stone, 2, Skip::Unhurtable)) Hit(unit, unit.EntireHP * 0.08, caster);
    }
  }
};
REGISTER(GolemEarthQuake);

}  // namespace kestrune
