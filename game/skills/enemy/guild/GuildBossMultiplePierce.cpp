/*
 * Makes two warps in each pass: one through the target, together with the strike, and one to a
 * random spot around it, from which the next pass starts. The loop stops early when the target is
 * lost or the caster dies, and both are checked again before each pass.
 */
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

// The caster flashes through its target again and again, each time from another side.
class GuildBossMultiplePierce : public RoutineSkill {
  CONTENT(GuildBossMultiplePierce);

 public:
  FIELD(Ref<Template>, ShadowFx);
  FIELD(Ref<Template>, AttackFx);
  OPTIONAL_FIELD(Ref<Template>, HitFx);
  FIELD(int, AtkCount, 4);
  // The share of the target's full health that comes on top of each strike.
  FIELD(float, DamagePercent, 0.005f);

 private:
  Routine SkillRoutine(Player& caster) const override {
    Play(caster, "win", true);
    Speak(caster, Shouts::FaceTheGuardian);
    co_await Seconds{1};

    Play(caster, "skill_2", true);
    for (int i = 0; i < AtkCount && caster.Target && !caster.IsDead(); ++i) {
      const Vec3 point = PositionOf(*caster.Target) + Vec3(0, 1), way = point - PositionOf(caster);
      const float distance = way.Length();
      caster.LookAtTargetPos(point);
      // From 8 units away the warp covers 12 and ends 4 beyond the point; from 4 away it also
      // covers 12, but ends 8 beyond.
      Flash(caster, PositionOf(caster) + way * (distance > 6 ? 1.5f : 3));
      ShowTurned(AttackFx, point, AngleOf(way));
      Strike(caster, *caster.Target);
      co_await Seconds{0.1f};

      // This uses the stored point, because the target may be gone after the wait.
      Flash(caster, point + RandomDirection() * distance);
      caster.LookAtTargetPos(point);
      co_await Seconds{0.1f};
    }
    ReturnToIdle(caster, false);
  }

  void Flash(Player& caster, Vec3 destination) const {
    // The shadow has to be shown before the warp, to mark the place that the caster leaves.
    ShowFacing(ShadowFx, caster);
    caster.WarpPos(destination);
  }

  void Strike(Player& caster, Player& target) const {
    Hit(target, caster.MaxAtkPower + target.EntireHP * DamagePercent, caster);
    Stun(target, 0.1f);
    if (HitFx) ShowEffect(HitFx, PositionOf(target) + Vec3(0, 0.5f), 1.2f);
  }
};
REGISTER(GuildBossMultiplePierce);

}  // namespace kestrune
