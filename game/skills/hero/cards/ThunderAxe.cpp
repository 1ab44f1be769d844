/*
 * Picks its victims once, stuns them all, and after a short pause deals a fixed number of hits
 * among them in turn. The stunned are also held in place until the routine ends, so that the hits
 * find them where they were. During the tutorial's first fight the blows are far stronger.
 */
#include "game/app/Root.h"
#include "game/app/services/AnalyticsManager.h"
#include "game/skills/hero/CardSkill.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Rosters.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"
#include "game/state/UserData.h"

namespace kestrune {

// Stuns everything near the caster, and then strikes the stunned in turn.
class ThunderAxe : public CardSkill {
  CONTENT(ThunderAxe);

 public:
  FIELD(Ref<Template>, StunFx);
  OPTIONAL_FIELD(Ref<Template>, HitFx);
  // The number of hits.
  FIELD(int, MaxCount, 1);
  FIELD(float, Range, 4);

 private:
  static bool IsFirstFight() { return Root::Instance()->UserData->Tutorial <= Tutorial::FirstFight; }

  Routine SkillRoutine(Player& caster) const override {
    if (AnalyticsManager* analytics = AnalyticsManager::Instance(); analytics && IsFirstFight())
      analytics->TrackEvent("first_skill_use");
    const std::vector<SameUnit> targets =
        Snapshot(VictimsInCircle(caster, PositionOf(caster), Range, Skip::Unhurtable));
    PlaySound("Thunder_Hit");
    if (targets.empty()) {
      // With nobody in range the effects still appear, 60 degrees apart on a circle of 3 units.
      for (int j = 0; j < MaxCount && HitFx; ++j) ShowEffect(HitFx, PositionOf(caster) + AtAngle(60.0f * j) * 3);
      co_return;
    }

    std::vector<Finally> rooted;
    for (const SameUnit& target : targets) {
      Player& unit = *target.Get();
      StunWithEffect(StunFx, unit);
      // Only units without the flag are held, so that ending the hold does not clear a flag that
      // was set before.
      if (!unit.IgnoreKnockback) rooted.push_back(HoldFlag(unit, &Player::IgnoreKnockback));
    }
    co_await Seconds{0.2f};

    for (int i = 0; i < MaxCount; ++i) {
      // With three targets, five hits go to 0, 1, 2, 0 and 1. The list is not empty here, and a
      // target that is gone uses up its hit.
      Player* unit = targets[i % targets.size()].Get();
      if (!unit) continue;
      Hit(*unit, RollAttack(caster, GetDamageRate(caster)) * (IsFirstFight() ? 10 : 1), caster);
      // From the second round on the effect is shifted by 0.8, so that it does not cover the
      // earlier one.
      const bool isRepeated = i >= int(targets.size());
      if (HitFx) ShowEffect(HitFx, PositionOf(*unit) + (isRepeated ? RandomDirection() * 0.8f : Vec3()));
    }
  }
};
REGISTER(ThunderAxe);

}  // namespace kestrune
