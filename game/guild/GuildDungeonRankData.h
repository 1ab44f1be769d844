#pragma once

#include <string>

namespace kestrune {

// One member in the damage ranking of a guild's fight.
struct GuildDungeonRankData {
  std::string Nickname;
  double Score = 0;
  // 0 while unranked.
  int Rank = 0;
};

}  // namespace kestrune
