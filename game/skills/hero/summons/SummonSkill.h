#pragma once

#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Guards.h"

namespace kestrune {

// A finishing summon: the battle stands still, the section's enemies are pulled to the caster, a cut-in and a giant
// dragon are shown, and every enemy loses more than its whole health; a boss loses less.
class SummonSkill : public RoutineSkill {
  CONTENT(SummonSkill);

 public:
  // The cut-in.
  FIELD(Ref<Template>, AnimObj);
  // The dragon and its effect.
  FIELD(Ref<Template>, SkeletonObj);
  FIELD(Ref<Template>, SkeletonEffectObj);
  FIELD(Ref<Template>, GatheringObj);

 protected:
  static constexpr float AfterBlowSeconds = 0.62f;

  virtual void Announce() const {}
  // All between the pull and the blow.
  virtual Routine Present(Player& /*caster*/) const { return {}; }
  // In the middle of the screen.
  Ref<Object> ShowCutIn() const;

 private:
  Routine SkillRoutine(Player& caster) const final;
  static Routine Pull(Player& caster);
  static void Blow(Player& caster);
};

}  // namespace kestrune
