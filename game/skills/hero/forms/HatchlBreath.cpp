/*
 * Runs a breath attack as two routines side by side. The cast routine speaks, plays the animation
 * and waits for it, while Ticks, started on the same caster, finds and hits the units ahead. The
 * two share nothing but the caster, and the guards held by the cast routine set how long the
 * close-up and the ticking last.
 */
#include "game/skills/hero/HeroMove.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/CameraMoves.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

// A breath in front of the transformed hero, which hits every 0.2 s while its animation plays.
class HatchlBreath : public HeroMove {
  CONTENT(HatchlBreath);

 public:
  FIELD(Ref<Template>, AttackFx);
  FIELD(Ref<Template>, HitFx);

 private:
  void GiveUp(Player& caster) const override { RetrySoon(*this, caster, 0.3f); }

  Routine SkillRoutine(Player& caster) const override {
    constexpr int ShoutText = 105022;
    Speak(caster, ShoutText);
    PlaySound("Trans1Skill");
    const Finally closeUp = CloseUp(0.9f);
    // Ticks loops without an end, so it has to be stopped from here; otherwise it would go on
    // hitting after the animation.
    const Finally breathing =
        Undo(caster, [ticks = caster.StartRoutine(Ticks(caster))](Player& unit) mutable { unit.StopRoutine(ticks); });
    co_await Perform(caster, "skill_1", AttackFx);
  }

  Routine Ticks(Player& caster) const {
    for (;;) {
      // The wait comes first, so the earliest hit falls 0.2 s into the cast.
      co_await Seconds{0.2f};
      const Vec3 ahead = FacingOf(caster), center = PositionOf(caster) + ahead * (caster.AttackRange / 2) + Vec3(0, 1);
      for (Player& unit : VictimsInBox(caster, center, {2 * caster.AttackRange, 6}, Skip::Unpushable)) {
        AttachEffect(HitFx, unit);
        Hit(unit, RollAttack(caster, 0.4), caster);
        // A unit in the middle of its own skill takes the damage but is not pushed.
        if (unit.ActionState != ActionState::Skill) unit.AddKnockBack(ahead, 0.15f, 2);
      }
    }
  }
};
REGISTER(HatchlBreath);

}  // namespace kestrune
