#include "game/modes/worldboss/lobby/WorldBossRankPopup.h"

#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/arena/ranking/RankListView.h"
#include "game/modes/TopRank.h"
#include "game/modes/worldboss/lobby/UIWorldBossRankItem.h"
#include "game/net/requests/Ranking.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(WorldBossRankPopup);

void WorldBossRankPopup::Initialize() {
  Open();
  ShowList(true);
}

void WorldBossRankPopup::BindButtons() {
  WeeklyBtn->OnClick.Add(this, [this] { ShowList(true); });
  DailyBtn->OnClick.Add(this, [this] { ShowList(false); });
}

void WorldBossRankPopup::ShowList(bool weekly) {
  SelectTab({WeeklyBtn, DailyBtn}, weekly ? 0 : 1);
  WeeklyRankPanel->SetShown(weekly);
  DailyRankPanel->SetShown(!weekly);
  const auto fill = [](const WorldBossRankList& list, RankListView& view, UIWorldBossRankItem& own) {
    own.Initialize(*list.MyRankData());
    view.InitItemView<UIWorldBossRankItem>(list.WorldBossRankDatas());
  };
  const Ranking& ranks = *Root::Instance()->Ranking;
  if (!weekly) return fill(ranks.WorldBossRankInfo, *ScrollRect, *DailyMyRankItem);
  ShowTopRanks(TopRankers, ranks.WorldBossWeeklyRankInfo.WorldBossRankDatas());
  fill(ranks.WorldBossWeeklyRankInfo, *WeeklyScrollRect, *WeeklyMyRankItem);
}

}  // namespace kestrune
