#pragma once

#include <vector>

#include "game/data/records/HeroClassData.h"
#include "game/growth/hero/Costumes.h"

namespace kestrune {

// The row of a class; an empty one for a class that the table lacks.
const HeroClassData& ClassRow(int heroClass);
const HeroClassData& CurrentClassRow();

// How a class is presented: in its own costume and with its own weapon, but with the player's face and hair.
std::vector<CustomSetting> ClassOutfit(HeroClass heroClass);

}  // namespace kestrune
