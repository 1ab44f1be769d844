#include "game/skills/hero/CardSkill.h"
#include "game/skills/kit/Binding.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Density.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Rosters.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

// A whirlwind in the thickest crowd holds the section's common enemies and drags them in.
class BindWind : public CardSkill {
  CONTENT(BindWind);

 public:
  FIELD(Ref<Template>, WindObj);
  FIELD(Ref<Template>, TowerObj);
  // The radius of the search for the crowd.
  FIELD(float, Radius, 6);
  // In units a second.
  FIELD(float, BindPower, 20);

 private:
  static constexpr Skip Unbound = Skip::Immovable | Skip::Bosses | Skip::Invincible | Skip::Dead;

  Vec3 FindMostDensePosition(const Player& caster) const {
    return DensestPosition(VictimsInCircle(caster, PositionOf(caster), Radius, Skip::OwnSide), Radius)
        .value_or(PositionOf(caster));
  }

  Routine SkillRoutine(Player& caster) const override {
    PlaySound("BindWind");
    const Vec3 point = FindMostDensePosition(caster), eye = point + Vec3(0, 2);
    Borrowed tower = ShowEffect(TowerObj, point, 2);
    Skeleton& towerFigure = FigureOf(tower.Get());
    towerFigure.ToRest();
    towerFigure.Clear();
    towerFigure.Set("idle", true);
    co_await Seconds{0.35f};
    const Borrowed wind = ShowEffect(WindObj, eye, 0.4f);
    co_await Seconds{0.15f};

    Binding bound(Snapshot(SectionEnemies()), Unbound);
    for (float elapsed = 0, tick = 0; elapsed < 1;) {
      elapsed += Time::Delta();
      tick += Time::Delta();
      Player* last = Pull(caster, eye);
      // Slightly more than half a second: at 30 frames a second, rounding could otherwise let a cast hit twice.
      if (last && tick > 0.501f) {
        tick = 0;
        Hit(*last, caster.MinAtkPower * GetDamageRate(caster), caster);
      }
      co_await NextFrame{};
    }
    // Restarts the AI of enemies that came meanwhile, too, but not of the invincible, who may be waiting behind a
    // raid's barricade.
    const Binding everybody(Snapshot(SectionEnemies()), Unbound);
    if (tower.Get()) ReturnAfter(tower.Get(), towerFigure.Set("off"));
    tower.Dismiss();
  }

  // Returns the last unit that can be pulled: only that one takes the hit of a tick.
  Player* Pull(const Player& caster, Vec3 eye) const {
    Player* last = nullptr;
    for (const Ref<Player>& unit : SectionEnemies()) {
      if (!unit || IsSkipped(*unit, nullptr, Unbound)) continue;
      if (DistanceBetween(*unit, caster) > 2.5f) unit->StepTo(eye, BindPower * (unit->IsKnockback() ? 1.5f : 1));
      last = unit.Get();
    }
    return last;
  }
};
REGISTER(BindWind);

}  // namespace kestrune
