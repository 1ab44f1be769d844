#include "game/modes/tower/TowerRewardPopup.h"

#include "game/arena/ranking/RankRewardItem.h"

namespace kestrune {

REGISTER(TowerRewardPopup);

void TowerRewardPopup::BindButtons() {
  Bands->InitRankRewardItem(TableType::TowerRankReward);
}

}  // namespace kestrune
