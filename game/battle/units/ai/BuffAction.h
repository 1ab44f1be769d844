#pragma once

#include "game/battle/units/ai/ActionNode.h"

namespace kestrune::ai {

// A follower that stays with its leader and heals it while it fights.
class BuffAction : public UnitAction {
  NODE(BuffAction);

 private:
  State Act(Player& unit) override;
  static void KeepStation(Player& unit, const Player& leader);
  static void Cast(Player& unit);
  static void Heal(Player& unit);

  Working<double> walkedAt;
};

}  // namespace kestrune::ai
