#pragma once

#include <vector>

#include "engine/scene/Held.h"

namespace kestrune {

struct Equipment;

// For each slot the strongest piece in the bag that beats the worn one, the newest first. Of equals the older counts.
std::vector<Held<Equipment>> BetterEquipment();

}  // namespace kestrune
