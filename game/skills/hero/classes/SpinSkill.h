#pragma once

#include <vector>

#include "game/skills/hero/HeroMove.h"
#include "game/skills/kit/Guards.h"

namespace kestrune {

// The spin that most classes share: the event key "1" lifts the opponents around the caster, any other slams them down.
// The classes differ in the push and in what follows a slam.
class SpinSkill : public HeroMove {
  CONTENT(SpinSkill);

 public:
  FIELD(Ref<Template>, AttackFx);
  // Shown in place of AttackFx while the caster is transformed.
  OPTIONAL_FIELD(Ref<Template>, AttackFx_Transform);
  OPTIONAL_FIELD(Ref<Template>, HitFx);

 protected:
  enum class Push { Forward, Outward, Shake };

  virtual Push PushKind() const { return Push::Forward; }
  // When a slammed unit's push is over.
  virtual void AfterPush(const SameUnit& /*caster*/, Player& /*unit*/, double /*roll*/) const {}
  // Once for each slam, also when it has hit nobody.
  virtual void AfterSlam(Player& /*caster*/) const {}

 private:
  Routine SkillRoutine(Player& caster) const final;
  static void Lift(Player& caster, std::vector<SameUnit>& attackedList);
  void Slam(Player& caster, Player& unit) const;
};

}  // namespace kestrune
