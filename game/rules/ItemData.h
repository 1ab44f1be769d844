#pragma once

#include <string>

namespace kestrune {

// A reward as players see it: a line of the reward window.
struct ItemData {
  int ID = 0;
  // The reward key of cards and dragons, which have no ID.
  int Key = 0;
  double Count = 0;
  std::string Name, Icon;
  // Empty for the plainest background.
  std::string BGIcon;
  bool IsCustom = false, IsDish = false, IsDragon = false, IsSkill = false, IsCoworker = false;
  int RewardDragonIdx = 0;
};

}  // namespace kestrune
