/*
 * The dragon flies to its hero unless in the arena, hides, and launches eight projectiles in a
 * ring around itself. It stays hidden for a second and then returns to idle.
 */
#include "game/battle/units/Projectile.h"
#include "game/skills/hero/dragons/DragonSkill.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

// The dragon bursts into eight hatchlings that fly outward.
class HatchlCrash : public DragonSkill {
  CONTENT(HatchlCrash);

 public:
  FIELD(Ref<Template>, DragonProjectile);

 private:
  Routine SkillRoutine(Player& dragon) const override {
    const Finally busy = HoldAI(dragon);
    dragon.ActionState = ActionState::Skill;
    if (!IsArena()) co_await Approach(dragon, 0.22f, 3);
    Finally hidden = HideFigure(dragon);
    ShowPuff(PositionOf(dragon));
    for (int i = 0; i < 8; ++i) {
      // The hatchlings start 3 units out, 45 degrees apart. The direction is taken to the raised
      // start point, so the 0.5 of height tilts each path slightly upward.
      const Vec3 start = PositionOf(dragon) + AtAngle(45.0f * i) * 3 + Vec3(0, 0.5f),
                 way = Direction(PositionOf(dragon), start);
      Projectile& hatchling = *ShowTurned(DragonProjectile, start, AngleOf(way))->Get<Projectile>();
      hatchling.SetDir(&dragon, DamageOf(dragon), start + way, 0);
      hatchling.SetKnockbackPower(0.2f, 2.5f);
    }
    co_await Seconds{1};
    hidden.Release();
    ReturnToIdle(dragon, true);
  }
};
REGISTER(HatchlCrash);

}  // namespace kestrune
