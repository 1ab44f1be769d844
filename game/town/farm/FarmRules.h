#pragma once

#include <array>
#include <cstdint>
#include <string_view>

namespace kestrune {

struct SeedKind {
  int Crops, Exp, Seconds;
  std::string_view Icon, Box;
  int NameText, DescriptionText;
};

struct AnimalKind {
  int Crops, Exp, Seconds;
};

// The numbers of the farm. Kinds are saved values: one that is not known counts as the poorest.
namespace FarmRules {

inline constexpr int AnimalKinds = 3;

const SeedKind& Seed(int seed);
const AnimalKind& Animal(int type);
// What the farm's level adds to a seed's crops.
int LevelBonus(int baseCrops, int farmLevel);
// The farm level at which a plot opens; 0 for plots that need none.
int OpeningLevel(int plot);
// What one fertiliser takes off the growth.
inline int FertSeconds(int kind) {
  return (kind + 1) * 1800;
}
// How many fertilisers would ripen a plant.
int FertsToRipen(std::int64_t secondsLeft, int kind);

}  // namespace FarmRules

}  // namespace kestrune
