#include "game/net/requests/Ranking.h"

#include <cmath>

#include "engine/base/Numbers.h"
#include "game/app/Root.h"
#include "game/net/requests/Profile.h"
#include "game/rules/TimeManager.h"

namespace kestrune {

void StageRankInfo::LoadRank(const Json& list, int myRank, std::int64_t myScore, int) {
  Load(list, myRank, myScore);
}

void KillRankInfo::LoadRank(const Json& list, int myRank, std::int64_t myScore, int) {
  Load(list, myRank, myScore);
}

void TowerRankInfo::LoadRank(const Json& list, int myRank, std::int64_t myScore, int) {
  Load(list, myRank, myScore);
  LastUpdateTime = Root::Instance()->TimeManager->NowTime;
}

void WorldBossRankList::SetMyRankWorldBossDragon() {
  if (myRankData) myRankData->TakeOwnDragons();
}

void WorldBossRankInfo::LoadRank(const Json& list, std::int64_t myScore, int myRank) {
  BeginLoad(myRank, myScore);
  // This one rank arrives counted from 1.
  unlistedRank = myRank;
  ReadRows(list, false);
  FinishLoad();
}

std::int64_t WorldBossRankInfo::GetRankTotalScore() const {
  double total = 0;
  for (const Held<WorldBossRankData>& row : rows) total += std::trunc(row->Score);
  return ToInt64(total);
}

void WorldBossWeeklyRankInfo::LoadRank(const Json& list, std::int64_t myScore, int myRank) {
  BeginLoad(myRank, myScore);
  for (const Json& entry : list.Items()) {
    const auto row = Held<WorldBossRankData>::Make();
    if (!row->ReadPlace(entry)) continue;
    if (row->Read(entry, true) && IsMe(row)) {
      row->Score = myRankData->Score;
      row->Rank = myRankData->Rank;
    }
    rows.push_back(row);
  }
  FinishLoad();
}

Held<ConsumeRankData> ConsumeRankInfo::GetData(int id) const {
  const auto found = std::ranges::find(rows, id, [](const auto& row) { return row->AccountNumber(); });
  return found == rows.end() ? nullptr : *found;
}

void ConsumeRankInfo::LoadRank(const Json& list, int myRank, std::int64_t myScore, int,
                               std::function<void()> onLoadRank) {
  BeginLoad(myRank, myScore);
  ReadRows(list);
  if (rows.empty()) return onLoadRank ? onLoadRank() : void();
  LoadProfiles(
      AccountNumbers(rows),
      [](const Profile& profile) { Root::Instance()->Ranking->ConsumeRankInfo.Complete(profile); },
      [onLoadRank] {
        ConsumeRankInfo& current = Root::Instance()->Ranking->ConsumeRankInfo;
        if (current.myRankData) current.FinishLoad();
        if (onLoadRank) onLoadRank();
      });
}

void ConsumeRankInfo::Complete(const Profile& profile) {
  const Held<ConsumeRankData> row = GetData(profile.AccountID);
  if (!row || !profile.HasData) return;
  if (profile.HasDocument) return row->ReadProfile(profile);
  std::erase_if(rows, [&](const Held<ConsumeRankData>& other) { return other.Get() == row.Get(); });
}

}  // namespace kestrune
