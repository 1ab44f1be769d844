#include "game/modes/tower/TowerSeason.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/TowerStageData.h"
#include "game/state/UserData.h"
#include "game/ui/Countdown.h"

namespace kestrune {

TowerRankInfo& TowerSeason::Ranks() {
  TowerRankInfo& ranks = Root::Instance()->Ranking->TowerRankInfo;
  if (!ranks.MyRankData()) ranks.SetMyInitialRank();
  return ranks;
}

int TowerSeason::Score() {
  const TowerRankInfo& ranks = Ranks();
  const int won = ranks.WonSeasonEnd == Countdown::NextSeasonEnd() ? ranks.WonFloor : 0;
  return std::clamp(std::max(ToInt(ranks.MyRankData()->Score), won), 0, TopFloor());
}

void TowerSeason::RecordWin(int floor) {
  const int best = std::max(Score(), floor);
  Ranks().WonFloor = best;
  Ranks().WonSeasonEnd = Countdown::NextSeasonEnd();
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
