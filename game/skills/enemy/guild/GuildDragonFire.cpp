/*
 * Builds the whole attack on the hero's position at the start: the warning, the glide, the breath
 * and the damage box all derive from the same mouth, side and band. The hero's position is not
 * read again, so the hero can leave the band while the warning shows. The AI hold and the breath
 * effect last until the routine ends.
 */
#include "engine/tween/Tween.h"
#include "game/battle/stage/StageManager.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

// The dragon glides to the hero's height and breathes along a warned band.
class GuildDragonFire : public RoutineSkill {
  CONTENT(GuildDragonFire);

 public:
  FIELD(Ref<Template>, HorizontalSkillWarning);
  // Its picture shows a breath to the left.
  FIELD(Ref<Template>, BossFireFx);

 private:
  Routine SkillRoutine(Player& caster) const override {
    constexpr Skip Spared = Skip::Enemies | Skip::Dead | Skip::Invincible | Skip::Followers;
    if (!StageManager::Instance()->Hero) co_return ReturnToIdle(caster, false);
    const Finally busy = HoldAI(caster);
    const Vec3 hero = PositionOf(*StageManager::Instance()->Hero), mouth{PositionOf(caster).x, hero.y};
    // With the dragon at (10, 8) and the hero at (2, 3), mouth is (10, 3), side points left and
    // band is (1, 3).
    const Vec3 side{hero.x < mouth.x ? -1.0f : 1.0f, 0}, band = mouth + side * 9;
    caster.LookAtTargetPos(band);
    Borrowed warning = ShowFacing(HorizontalSkillWarning, caster);
    warning->SetWorldPosition(band);
    FigureOf(warning.Get()).Set("attack_area_center");
    co_await Seconds{0.6666f};
    Tween::Move(caster.object, mouth, 0.6666f);
    co_await Seconds{0.6666f};

    PlayWithKeys(caster, "skill_1", [] { PlaySound("WB_Breath"); });
    PlayNext(caster, "idle", true);
    warning.Release();
    co_await Seconds{0.2f};

    const Borrowed breath = ShowEffect(BossFireFx, mouth + side * 3);
    // To the left side.x is -1, which gives +10 and the picture as drawn; to the right, -10
    // mirrors it.
    breath->SetLocalScale({-10 * side.x, 15, 10});
    ShakeCamera(3, 1.5f);
    for (int i = 0; i < 2; ++i) {
      // Two passes of 7% each, with a fresh search for victims, so leaving after the first one
      // halves the damage.
      for (Player& unit : VictimsInBox(caster, band, {9, 6.2f}, Spared)) {
        unit.AddDamage(unit.EntireHP * 0.07, 0, {}, false, false);
        unit.AddResistanableKnockback(side, 0.2f, 7);
      }
      co_await Seconds{0.1f};
    }
    co_await Seconds{1.4f};
  }
};
REGISTER(GuildDragonFire);

}  // namespace kestrune
