#pragma once

#include <string>

namespace kestrune {

// A plot of the farm.
struct FarmData {
  std::string HarvestTimes = "0";
  // -1 for an empty plot.
  int Seed = -1;
  bool Locked = false;
};

struct AnimalData {
  std::string HarvestTimes = "0";
  bool Feed = false;
  int AnimalType = 0;
};

}  // namespace kestrune
