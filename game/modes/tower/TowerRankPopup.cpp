#include "game/modes/tower/TowerRankPopup.h"

#include "game/arena/ranking/RankPanel.h"
#include "game/modes/tower/TowerRankItem.h"
#include "game/modes/tower/TowerSeason.h"

namespace kestrune {

REGISTER(TowerRankPopup);

void TowerRankPopup::Initialize() {
  Open();
  const TowerRankInfo& ranks = TowerSeason::Ranks();
  Panel->Show<TowerRankItem>(ranks.TowerRankDatas(), *ranks.MyRankData());
}

}  // namespace kestrune
