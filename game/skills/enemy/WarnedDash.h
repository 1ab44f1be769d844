#pragma once

#include <array>
#include <string_view>

#include "game/skills/kit/Casting.h"

namespace kestrune {

// A warned charge through everything in its way.
class WarnedDash : public RoutineSkill {
  CONTENT(WarnedDash);

 public:
  OPTIONAL_FIELD(Ref<Template>, HitFx);
  FIELD(Ref<Template>, AttackFx);
  FIELD(Ref<Template>, AreaFx);

 protected:
  struct Manner {
    std::array<int, 3> CryTexts;
    // The animations before and during the charge, and whether the second one is repeated.
    std::string_view Threat, Charge;
    bool Whirls;
    float Seconds;
  };
  Routine Charge(Player& caster, Manner manner) const;
};

}  // namespace kestrune
