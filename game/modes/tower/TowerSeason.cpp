#include "game/modes/tower/TowerSeason.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/TowerStageData.h"
#include "game/state/UserData.h"

namespace kestrune {

TowerRankInfo& TowerSeason::Ranks() {
  TowerRankInfo& ranks = Root::Instance()->Ranking->TowerRankInfo;
  if (!ranks.MyRankData()) ranks.SetMyInitialRank();
  return ranks;
}

int TowerSeason::Score() {
  return std::clamp(ToInt(Ranks().MyRankData()->Score), 0, TopFloor());
}

int TowerSeason::TopFloor() {
  return int(Root::Instance()->GameData->TableDataDic<TowerStageData>().size());
}

int TowerSeason::ChallengeFloor() {
  constexpr int SeasonSetback = 10;
  const int best = std::max(Root::Instance()->UserData->BestTowerFloor, SeasonSetback + 1);
  return std::min(Score() < 1 ? best - SeasonSetback : Score() + 1, TopFloor());
}

}  // namespace kestrune
