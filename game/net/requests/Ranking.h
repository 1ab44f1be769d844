#pragma once

#include "game/net/requests/PVPRankInfo.h"
#include "game/net/requests/RankList.h"
#include "game/rules/Period.h"

namespace kestrune {

// The score is stage x 10 + section.
class StageRankInfo : public RankList<StageRankData> {
 public:
  const RankRows<StageRankData>& StageRankDatas() const { return rows; }
  void LoadRank(const Json& list, int myRank, std::int64_t myScore, int myLeague = 0);
};

class KillRankInfo : public RankList<KillRankData> {
 public:
  const RankRows<KillRankData>& KillRankDatas() const { return rows; }
  void LoadRank(const Json& list, int myRank, std::int64_t myScore, int myLeague = 0);
};

// The score is the best floor.
class TowerRankInfo : public RankList<TowerRankData> {
 public:
  std::int64_t LastUpdateTime = 0;

  const RankRows<TowerRankData>& TowerRankDatas() const { return rows; }
  void LoadRank(const Json& list, int myRank, std::int64_t myScore, int myLeague = 0);
};

// The two lists of the world boss. Their loads take the score before the rank.
class WorldBossRankList : public RankList<WorldBossRankData> {
 public:
  const RankRows<WorldBossRankData>& WorldBossRankDatas() const { return rows; }
  // After the player's dragons for the world boss have changed.
  void SetMyRankWorldBossDragon();
};

// By day.
class WorldBossRankInfo : public WorldBossRankList {
 public:
  void LoadRank(const Json& list, std::int64_t myScore, int myRank);
  std::int64_t GetRankTotalScore() const;
};

// By week. It keeps players without a team, and the server's row for the player.
class WorldBossWeeklyRankInfo : public WorldBossRankList {
 public:
  void LoadRank(const Json& list, std::int64_t myScore, int myRank);
};

// The spend event. Its entries bring no team, so the list is complete only once the profiles have arrived.
class ConsumeRankInfo : public RankList<ConsumeRankData> {
 public:
  const RankRows<ConsumeRankData>& ConsumeRankDatas() const { return rows; }
  Held<ConsumeRankData> GetData(int id) const;
  void LoadRank(const Json& list, int myRank, std::int64_t myScore, int myLeague, std::function<void()> onLoadRank);

 private:
  void Complete(const Profile& profile);
};

// The rank lists as the server last told them. Nothing of it is saved.
class Ranking {
 public:
  class WorldBossRankInfo WorldBossRankInfo;
  class WorldBossWeeklyRankInfo WorldBossWeeklyRankInfo;
  class PVPRankInfo PVPRankInfo;
  class StageRankInfo StageRankInfo;
  class TowerRankInfo TowerRankInfo;
  class KillRankInfo KillRankInfo;
  class ConsumeRankInfo ConsumeRankInfo;

  // When a lobby let the player into the present fight or climb; 0 for one without a lobby. What it brings counts for
  // the day and the week of that moment alone, and is posted into no other.
  std::int64_t FightEntry = 0;
  bool CountsToday() const { return FightEntry == 0 || IsToday(FightEntry); }
  bool CountsThisWeek() const { return FightEntry == 0 || IsThisWeek(FightEntry); }
};

}  // namespace kestrune
