/*
 * Builds a two-stage attack on the event keys of one animation. Mark fills a list that lives in
 * the cast routine, and Finish later strikes the units on it, so the last blow falls on those
 * caught earlier, wherever they stand by then.
 */
#include "game/skills/hero/HeroMove.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/CameraMoves.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Tossing.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

// Each event key "1" marks and hurts the opponents around the transformed hero; any other throws the marked ones.
class WolfWhirlWind : public HeroMove {
  CONTENT(WolfWhirlWind);

 public:
  FIELD(Ref<Template>, AttackFx);
  OPTIONAL_FIELD(Ref<Template>, HitFx);

 private:
  void GiveUp(Player& caster) const override { RetrySoon(*this, caster, 0.3f); }

  Routine SkillRoutine(Player& caster) const override {
    Finally closeUp = CloseUp(0.7f);
    std::vector<SameUnit> marked;
    co_await Perform(caster, "skill_1", AttackFx, [&](std::string_view key) {
      if (key == "1") return Mark(caster, marked);
      // The list keeps duplicates: a unit marked by two keys gets two finishing blows. Alive is
      // asked anew for each entry, so one that dies of the first is passed over at the second.
      for (const SameUnit& listed : marked)
        if (Player* unit = listed.Alive()) Finish(caster, *unit);
      // The close-up ends with the throw and does not wait for the rest of the animation.
      closeUp.Release();
    });
  }

  static void Mark(Player& caster, std::vector<SameUnit>& marked) {
    for (Player& unit : VictimsInCircle(caster, PositionOf(caster), caster.AttackRange, Skip::Unpushable)) {
      if (unit.Speech) unit.Speech->Hide();
      Stun(unit, 0.5f);
      Tumble(unit, 0.4f);
      Hit(unit, RollAttack(caster), caster);
      if (!unit.IsDead()) marked.emplace_back(unit);
    }
  }

  void Finish(Player& caster, Player& unit) const {
    ShakeCamera(2, 0.3f);
    if (HitFx) ShowEffect(HitFx, PositionOf(unit) + Vec3(0, 0.5f), 1.2f);
    Shove(unit, FacingOf(caster) * 5, 0.2f);
    Hit(unit, RollAttack(caster, 4.5), caster);
  }
};
REGISTER(WolfWhirlWind);

}  // namespace kestrune
