#pragma once

#include <string_view>
#include <vector>

#include "engine/base/Json.h"
#include "engine/scene/Held.h"
#include "game/guild/GuildDungeonRankData.h"

namespace kestrune {

// The guild's damage ranking of one raid. The lobby loads it, and the battle's overlay goes on with it.
struct RaidRanking {
  // The best first.
  std::vector<Held<GuildDungeonRankData>> RankDatas;
  // The list's own entry when the player is ranked.
  Held<GuildDungeonRankData> MyRankData = Held<GuildDungeonRankData>::Make();

  // Nobody is ranked.
  void ClearRanks();
  // Takes the server's list in the place of the present one.
  void ReadRanks(const Json& rankers, std::string_view damageKey);
  // The remaining members keep their ranks.
  void DropFormerMembers();
};

}  // namespace kestrune
