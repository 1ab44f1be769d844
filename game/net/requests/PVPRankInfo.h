#pragma once

#include <map>
#include <vector>

#include "game/net/requests/RankList.h"

namespace kestrune {

// The arena's ranks: the player's own record, the overall list, and the best of each league. The rows get their class,
// level, sword and runes from profiles that arrive later.
class PVPRankInfo {
 public:
  // One record for the whole run; every load refills it.
  const Held<PVPPlayerData> myData = Held<PVPPlayerData>::Make();
  // The best first.
  RankRows<PVPPlayerData> playerDatas;
  // The lobby's opponents for practice.
  RankRows<PVPPlayerData> DummyPlayerDatas;
  std::map<int, RankRows<PVPPlayerData>> TopRankersPerLeagueDatas;
  // The profiles of the overall list have arrived.
  bool PlayerDataSetDone = false;
  int MyLeague = 0;

  void LoadRank(const Json& topRankers, const Json& topRankersPerLeague, int myRank, std::int64_t myScore,
                int myLeague);
  void SetMyData(int myRank, std::int64_t myScore, int myLeague);
  // Sorts and numbers.
  void SetPVPPlayerRank(RankRows<PVPPlayerData>& rows) const;
  void SetPVPPlayerRank() { SetPVPPlayerRank(playerDatas); }

 private:
  RankRows<PVPPlayerData> ReadRows(const Json& entries, const Held<PVPPlayerData>& me) const;
  void LoadLeagues(const Json& leagues);
};

}  // namespace kestrune
