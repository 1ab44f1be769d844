#include "game/skills/hero/HeroMove.h"
#include "game/skills/hero/classes/PullEnemies.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/CameraMoves.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Rosters.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

// The caster drags the crowd onto the toughest opponent near it, charges at that one and ends in a crash.
class CrusaderWhirlWind : public HeroMove {
  CONTENT(CrusaderWhirlWind);

 public:
  FIELD(Ref<Template>, AttackFx);
  OPTIONAL_FIELD(Ref<Template>, HitFx);
  FIELD(Ref<Template>, CrashFx);
  FIELD(float, FindArea, 7);

 private:
  static constexpr float Reach = 4;
  // Friends and the caster itself are shoved too.
  static constexpr Skip Untouched = Skip::Invincible | Skip::Dead | Skip::Followers;

  Routine SkillRoutine(Player& caster) const override {
    if (Player* target = ToughestOf(Snapshot(VictimsInCircle(caster, PositionOf(caster), FindArea, Skip::Unpushable))))
      co_await DashRoutine(caster, *target);
    caster.SkeletonAnim()->TimeScale = 1;
    ReturnToIdle(caster, false);
  }

  Routine DashRoutine(Player& caster, SameUnit target) const {
    Vec3 goal = PositionOf(*target.Get());
    caster.SkeletonAnim()->TimeScale = 1;
    caster.LookAtTargetPos(goal);
    Play(caster, "skill_crusader_ready");
    PlayNext(caster, "skill_crusader", true);
    const Finally closeUp = CloseUpOn(caster);
    caster.StartRoutine(PullEnemies(caster, target, 5, 8));
    co_await Seconds{0.67f};

    const Borrowed attackFx = AttachEffect(AttackFx, caster);
    if (target.Get()) goal = PositionOf(*target.Get());
    const Vec3 dirVec = Direction(PositionOf(caster), goal);
    for (float time = 0, accel = 0, damageTickTime = 0; time < 0.4f;) {
      if (caster.IsDead()) co_return;
      // It gains speed with every frame, so a pause must not count.
      if (const float seconds = Time::Delta(); seconds > 0) {
        time += seconds;
        accel += 4 * seconds + 0.72f;
        damageTickTime -= seconds;
        caster.object->SetWorldPosition(PushedBy(caster, dirVec * seconds * (caster.MoveSpeed + accel)));
        Shove(caster, damageTickTime);
      }
      co_await NextFrame{};
    }
    Crash(caster);
  }

  // The first unit that is found uses up a damage tick, even if it is a friend and takes no damage.
  void Shove(Player& caster, float& damageTickTime) const {
    for (Player& unit : VictimsInCircle(caster, PositionOf(caster), Reach, Untouched)) {
      PushAway(unit, PositionOf(caster), 0.04f, 1.2f);
      if (damageTickTime > 0) continue;
      damageTickTime = 0.12f;
      if (unit.IsEnemy == caster.IsEnemy) continue;
      Hit(unit, RollAttack(caster, 0.8), caster);
      HangHit(HitFx, unit, 1, 0.5f);
    }
  }

  void Crash(Player& caster) const {
    for (Player& unit : VictimsInCircle(caster, PositionOf(caster), Reach, Untouched)) {
      PushAway(unit, PositionOf(caster), 0.2f, 4);
      if (unit.IsEnemy != caster.IsEnemy) Hit(unit, RollAttack(caster, 1.5), caster);
    }
    ShowEffect(CrashFx, PositionOf(caster));
    ShakeCamera(3, 0.3f);
  }
};
REGISTER(CrusaderWhirlWind);

}  // namespace kestrune
