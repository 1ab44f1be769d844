#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "engine/scene/Enum.h"
#include "game/data/Tutorial.h"
#include "harness/player/PlayLog.h"

namespace kestrune {

ENUM(Battle, Stage, Orchard, Bakery, Cavern, Hall, Treasury, Tower, Arena, GuildBoss, GuildDungeon);

// What one day of play has brought.
struct Day {
  struct Results {
    int won = 0, lost = 0;
  };

  int number = 0;
  int firstSection = 0, lastSection = 0;
  std::int64_t firstPower = 0, lastPower = 0;
  int lastLevel = 0;
  // Goals of the seven days for a new player that are not reached yet.
  std::vector<std::string> weeklyGoalsLeft{};
  // How strong each opponent in the arena was: 1 is as strong as the hero.
  std::vector<double> rivals{};
  std::vector<Tutorial> opened{};
  // On a stage, each boss that falls counts, and each defeat.
  std::map<Battle, Results> battles{};
  // The longest row of defeats to one boss of the stages, with those of the days before.
  int defeatsInARow = 0;
  PlayLog log{};
  // The automatic player did not come to an end in time.
  bool wasStuck = false;
  // The median work of a frame on a normal stage, and the heap at the end of the day.
  double frameSeconds = 0, heapBytes = 0;
};

}  // namespace kestrune
