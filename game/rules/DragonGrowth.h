#pragma once

#include <map>
#include <vector>

namespace kestrune {

struct Dragon;
struct DragonRelic;
enum class DragonTrainingStat : int;
enum class RelicType : int;

// What raises a dragon beyond its level, for the player's own dragons and those of others.
namespace DragonGrowth {

float Trained(const Dragon& dragon, DragonTrainingStat stat);
// In percent, from the relics in the places. A place holds an id, -1 when empty.
float FromRelics(const std::vector<int>& places, const std::map<int, DragonRelic>& owned, RelicType type);

}  // namespace DragonGrowth

}  // namespace kestrune
