#include "game/town/farm/FarmRules.h"

#include <algorithm>

namespace kestrune {

namespace {

constexpr std::array<SeedKind, 3> Seeds{{{50, 5, 7200, "icon_seed_1", "ui_item_box_1", 61001, 61004},
                                         {110, 10, 14400, "icon_seed_2", "ui_item_box_2", 61002, 61005},
                                         {180, 15, 21600, "icon_seed_3", "ui_item_box_3", 61003, 61006}}};
constexpr std::array<AnimalKind, 4> Animals{{{600, 20, 28800}, {400, 15, 21600}, {200, 10, 14400}, {100, 10, 14400}}};

}  // namespace

const SeedKind& FarmRules::Seed(int seed) {
  return Seeds[std::size_t(seed) < Seeds.size() ? seed : 0];
}

const AnimalKind& FarmRules::Animal(int type) {
  return Animals[std::min<std::size_t>(type, AnimalKinds)];
}

// Single precision, step by step, is part of the rule: at many levels it gives one less than the exact tenth.
int FarmRules::LevelBonus(int baseCrops, int farmLevel) {
  const float share = float(std::clamp(farmLevel, 0, 100000) * 10) * 0.01f;
  return int(share * float(baseCrops));
}

int FarmRules::OpeningLevel(int plot) {
  return std::max(plot - 3, 0) * 10;
}

int FarmRules::FertsToRipen(std::int64_t secondsLeft, int kind) {
  return secondsLeft < 1 ? 0 : int((secondsLeft - 1) / FertSeconds(kind) + 1);
}

}  // namespace kestrune
