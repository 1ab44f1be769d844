#include "game/modes/tower/TowerRankPopup.h"

#include "game/arena/ranking/RankListView.h"
#include "game/modes/TopRank.h"
#include "game/modes/tower/TowerRankItem.h"
#include "game/modes/tower/TowerSeason.h"

namespace kestrune {

REGISTER(TowerRankPopup);

void TowerRankPopup::Initialize() {
  Open();
  const TowerRankInfo& ranks = TowerSeason::Ranks();
  MyRankItem->Initialize(*ranks.MyRankData());
  RankItems->InitItemView<TowerRankItem>(ranks.TowerRankDatas());
  ShowTopRanks(TopRankers, ranks.TowerRankDatas());
}

}  // namespace kestrune
