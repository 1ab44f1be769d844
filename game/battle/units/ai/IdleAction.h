#pragma once

#include "game/battle/units/ai/ActionNode.h"

namespace kestrune::ai {

class IdleAction : public UnitAction {
  NODE(IdleAction);

 private:
  State Act(Player& unit) override;
};

}  // namespace kestrune::ai
