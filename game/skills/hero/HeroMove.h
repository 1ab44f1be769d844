#pragma once

#include "game/skills/kit/Casting.h"

namespace kestrune {

// A skill in place of an attack: a class skill, a sword skill or one of a transformed hero. The caster is in the Skill
// state and needs a living target; without one it goes back to idle at once.
class HeroMove : public RoutineSkill {
  CONTENT(HeroMove);

 public:
  void Execute(Player& caster) const override;

 protected:
  virtual void GiveUp(Player& caster) const { ReturnToIdle(caster, false); }
  // Plays the animation at its own speed with the effect on the caster, and returns the caster to idle when it
  // completes.
  Routine Perform(Player& caster, std::string animation, Ref<Template> effect,
                  std::function<void(std::string_view key)> atKey = {}) const;
};

}  // namespace kestrune
