#pragma once

namespace kestrune {

// The player levels at which contents open.
struct ContentOpenLevel {
  static constexpr int Cook = 60, Fishing = 40, Tower = 50, PVP = 30, WorldBoss = 45, DragonRelic = 55, FusionRune = 10,
                       OfflineReward = 10;
};

}  // namespace kestrune
