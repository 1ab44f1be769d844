#include "game/modes/worldboss/lobby/WorldBossRewardPopup.h"

#include "game/arena/ranking/RankRewardItem.h"

namespace kestrune {

REGISTER(WorldBossRewardPopup);
REGISTER(WorldBossServerRewardPopup);

void WorldBossRewardPopup::BindButtons() {
  Bands->InitRankRewardItem(TableType::WorldBossRankReward);
}

}  // namespace kestrune
