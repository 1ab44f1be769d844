#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/base/TextFormat.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Root.h"
#include "game/modes/WorldBossRankItem.h"
#include "game/modes/worldboss/overlay/BattleUI.h"
#include "game/net/requests/Ranking.h"

// The score of the fight with the world boss, and the day's top five that it moves through.

namespace kestrune {

namespace {

constexpr std::size_t LiveRows = 5;

WorldBossRankInfo& DailyRanks() {
  return Root::Instance()->Ranking->WorldBossRankInfo;
}

}  // namespace

void BattleUI::InitRankItems() {
  WorldBossRankInfo& daily = DailyRanks();
  if (!daily.MyRankData()) daily.SetMyInitialRank();
  const auto& all = daily.WorldBossRankDatas();
  rankData.assign(all.begin(), all.begin() + std::min(all.size(), LiveRows));
  myShownRank = daily.MyRankData()->Rank;
  MyRankItem->Initialize(*daily.MyRankData());
  if (rankData.empty()) {
    daily.MyRankData()->Rank = 1;
    rankData.push_back(daily.MyRankData());
  }
  UpdateRankItems();
}

void BattleUI::UpdateMyScore(double damage) {
  const Held<WorldBossRankData>& own = DailyRanks().MyRankData();
  const double whole = double(ToInt64(damage));
  MyScore += whole;
  own->Score += whole;

  bool isListed = false;
  for (const Held<WorldBossRankData>& entry : rankData) {
    if (entry->Nickname != own->Nickname) continue;
    entry->Score = own->Score;
    own->Rank = entry->Rank;
    isListed = true;
  }
  myShownRank = own->Rank;
  if (!isListed && rankData.size() < LiveRows)
    rankData.push_back(own);
  else if (!isListed && rankData.back()->Score < own->Score)
    rankData.back() = own;

  std::ranges::sort(rankData, std::greater(), [](const Held<WorldBossRankData>& entry) { return entry->Score; });
  for (int rank = 0; const Held<WorldBossRankData>& entry : rankData) entry->Rank = ++rank;
  hasScoreChanged = true;
}

void BattleUI::UpdateRankItems() {
  BestScore->SetText(FormatText("{0:N0}", MyScore));
  MyRankItem->UpdateScore(DailyRanks().MyRankData()->Score);
  MyRankItem->UpdateRank(myShownRank);
  for (std::size_t i = 0; i < RankItems.size(); ++i) {
    RankItems[i]->object->SetShown(i < rankData.size());
    if (i < rankData.size()) RankItems[i]->Initialize(*rankData[i]);
  }
}

void BattleUI::ToggleRanks() {
  isOpen = !isOpen;
  Tween::Size(RankScroll->Get<Rect>(), Vec2(620, isOpen ? 276 : 0), 0.3f).RealTime();
}

}  // namespace kestrune
