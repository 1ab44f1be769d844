#pragma once

#include <map>
#include <vector>

#include "engine/scene/Class.h"
#include "game/data/CustomizeType.h"
#include "game/data/HeroClass.h"

namespace kestrune {

struct CustomizeSetData;

// One worn costume. The slot is that of the id's table row, whatever the type says.
struct CustomSetting {
  RECORD(CustomSetting);

  FIELD(CustomizeType, Type);
  FIELD(int, ID);
};

// --- Lists of costumes, for a Dresser.

// What the player wears.
std::vector<CustomSetting> WornCostumes();
// What another player wears, as the server reports it.
std::vector<CustomSetting> CostumesOf(const std::map<CustomizeType, int>& worn);
// The costumes of a class, with the equipped dragon sword as the weapon; empty for a class without a row. Face and hair
// are those of the row when `changeFace` is set, else the player's own if the player has both.
std::vector<CustomSetting> ClassCostumes(HeroClass heroClass, bool changeFace = false);

}  // namespace kestrune
