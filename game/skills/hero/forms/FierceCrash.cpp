/*
 * SkillRoutine doubles the caster's defence, turns on its ghost trail and runs Dash up to five
 * times, picking a new target before each. Dash moves the caster by hand, frame by frame, and
 * strikes whoever it touches on the way. The undo guard takes the changes back when the routine
 * ends, also when it ends early.
 */
#include <algorithm>

#include "engine/scene/World.h"
#include "engine/skeleton/GhostTrail.h"
#include "game/battle/stage/StageManager.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Rosters.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

// Up to five dashes with doubled defence, each at the opponent that is nearest then.
class FierceCrash : public RoutineSkill {
  CONTENT(FierceCrash);

 public:
  OPTIONAL_FIELD(Ref<Template>, HitFx);

 private:
  static Player* FindNearestTarget(const Player& caster) {
    std::vector<Ref<Player>> opponents;
    World::Get().ForEach<Player>([&](Player& unit) {
      if (unit.IsEnemy != caster.IsEnemy) opponents.emplace_back(&unit);
    });
    return NearestOf(opponents, PositionOf(caster), Skip::Unhurtable);
  }

  Routine SkillRoutine(Player& caster) const override {
    const Ref<GhostTrail> ghosts = caster.SkeletonAnim()->GetOrAdd<GhostTrail>();
    ghosts->SetEnabled(true);
    if (caster.SkillAnim) caster.SkillAnim->Show();
    Play(caster, "skill_1", true);
    caster.DEF *= 2;
    // The doubled value is remembered for comparison: 40 becomes 80, and is halved at the end only
    // if it still reads 80.
    const Finally fierce = Undo(caster, [ghosts, doubled = caster.DEF](Player& unit) {
      if (ghosts) ghosts->SetEnabled(false);
      if (unit.SkillAnim) unit.SkillAnim->Hide();
      // If the stats were worked out anew meanwhile, the defence is no longer doubled.
      if (unit.DEF == doubled) unit.DEF /= 2;
      // Dash overwrites the scale with plain 1 or -1, so the character's own size has to be
      // applied again.
      unit.SetCharacterSize(unit.CharacterSize);
    });
    for (int dashes = 0; dashes < 5 && !caster.IsDead(); ++dashes) {
      const Player* target = FindNearestTarget(caster);
      if (!target) break;
      // The goal is the target's position at the start of the dash, and is not updated if the
      // target moves.
      co_await Dash(caster, PositionOf(*target));
      co_await Seconds{0.15f};
    }
    ReturnToIdle(caster, false);
  }

  Routine Dash(Player& caster, Vec3 goal) const {
    caster.object->SetLocalScale({goal.x > PositionOf(caster).x ? 1.0f : -1.0f, 1, 1});
    const Vec3 way = Direction(PositionOf(caster), goal);
    // Lists a unit once for each hit that it took.
    std::vector<SameUnit> struck;
    for (float left = 0.15f, extraSpeed = 0; left > 0;) {
      // At 30 units a second and more, a dash of 0.15 s covers at least about 4.5 units, whether
      // the goal is nearer or farther.
      caster.object->SetWorldPosition(InsideField(PushedBy(caster, way * Time::Delta() * (30 + extraSpeed))));
      for (Player& unit :
           VictimsInCircle(caster, PositionOf(caster), 1, Skip::OwnSide | Skip::Dead | Skip::Followers)) {
        // A unit can be hit twice in one dash, in separate frames, but shows the hit effect only
        // the first time. The list starts empty with each dash, so the next one can hit the same
        // unit again.
        const auto hits = std::ranges::count(struck, &unit, &SameUnit::Get);
        if (hits >= 2 || DistanceBetween(caster, unit) >= 1) continue;
        struck.emplace_back(unit);
        ShakeCamera(1, 0.3f);
        unit.AddKnockBack(way, 0.2f, 3);
        Hit(unit, RollAttack(caster, 1.5), caster);
        if (hits == 0) HangHit(HitFx, unit, 1, 0.5f);
      }
      left -= Time::Delta();
      extraSpeed += Time::Delta() + PerFrame(0.5f);
      co_await NextFrame{};
    }
  }

  static Vec3 InsideField(Vec3 position) {
    const StageManager* stage = StageManager::Instance();
    if (!stage) return position;
    // The field is centred on zero: with a MaxHorizontalMove of 10, an x of 12 becomes 10 and -12
    // becomes -10.
    return {std::clamp(position.x, -stage->MaxHorizontalMove, stage->MaxHorizontalMove),
            std::clamp(position.y, -stage->MaxVerticalMove, stage->MaxVerticalMove)};
  }
};
REGISTER(FierceCrash);

}  // namespace kestrune
