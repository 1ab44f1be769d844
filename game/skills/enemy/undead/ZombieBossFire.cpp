/*
 * Plays the opening of the breath, queues its looping part, and calls Burn every 0.2 seconds while
 * that loop is the current animation. Whatever changes the animation therefore ends the fire,
 * after which the camera's dead zone is set and it zooms out.
 */
#include "game/app/CamController.h"
#include "game/app/Root.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

// A breath of foul fire that burns five times a second while its animation lasts.
class ZombieBossFire : public RoutineSkill {
  CONTENT(ZombieBossFire);

 public:
  FIELD(Ref<Template>, AttackFx);
  FIELD(Ref<Template>, HitFx);

 private:
  Routine SkillRoutine(Player& caster) const override {
    if (!TargetOf(caster)) co_return RetrySoon(*this, caster, 0.3f);
    AttachEffect(AttackFx, caster);
    Play(caster, "skill_1_on");
    IdleAfter(*this, caster, PlayNext(caster, "skill_1_idle", true));
    // The looping part must have begun by the end of this wait, or the loop below would not run
    // even once.
    co_await Seconds{0.2f};

    while (caster.SkeletonAnim()->Current() == "skill_1_idle") {
      Burn(caster);
      co_await Seconds{0.2f};
    }
    CamController& camera = *Root::Instance()->CamController;
    camera.SetDeadZone(0.15f, 0.15f);
    camera.ZoomOut();
  }

  void Burn(Player& caster) const {
    // With a range of 8 the box is centred 4 ahead of the caster and 1 up.
    const Vec3 center = PositionOf(caster) + FacingOf(caster) * caster.AttackRange / 2 + Vec3(0, 1);
    for (Player& unit : VictimsInBox(caster, center, {2 * caster.AttackRange, 6}, Skip::Unpushable)) {
      AttachEffect(HitFx, unit);
      Hit(unit, RollAttack(caster, 0.4f), caster);
      // A unit in the middle of a skill is hurt but not thrown back.
      if (unit.ActionState != ActionState::Skill) unit.AddKnockBack(FacingOf(caster), 0.15f, 2);
    }
  }
};
REGISTER(ZombieBossFire);

}  // namespace kestrune
