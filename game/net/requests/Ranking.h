#pragma once

#include "engine/scene/Held.h"
#include "game/app/Pending.h"
#include "game/net/requests/PlayerRankData.h"

namespace kestrune {

// The arena's rank list.
class PVPRankInfo {
 public:
  // The player's own entry.
  Held<PVPPlayerData> myData = Held<PVPPlayerData>::Make();

  void LoadRank(const Json& topRankers, const Json& topRankersPerLeague, int myRank, std::int64_t myScore,
                int myLeague);
};

// The daily rank list of the world boss.
class WorldBossRankInfo {
 public:
  void LoadRank(const Json& list, std::int64_t myScore, int myRank);
  std::int64_t GetRankTotalScore() const {
    PENDING();
    return 0;
  }
};

// Its weekly rank list.
class WorldBossWeeklyRankInfo {
 public:
  void LoadRank(const Json& list, std::int64_t myScore, int myRank);
};

// The rank lists as the server last told them. Nothing of it is saved.
class Ranking {
 public:
  class PVPRankInfo PVPRankInfo;
  class WorldBossRankInfo WorldBossRankInfo;
  class WorldBossWeeklyRankInfo WorldBossWeeklyRankInfo;
};

}  // namespace kestrune
