#include "game/modes/tower/TowerSeason.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/TowerStageData.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"
#include "game/ui/Countdown.h"

namespace kestrune {

namespace {

int WonFloor() {
  const UserData& user = *Root::Instance()->UserData;
  return user.TowerSeasonEnd == Countdown::NextSeasonEnd() ? user.TowerSeasonFloor : 0;
}

}  // namespace

TowerRankInfo& TowerSeason::Ranks() {
  TowerRankInfo& ranks = Root::Instance()->Ranking->TowerRankInfo;
  if (!ranks.MyRankData()) ranks.SetMyInitialRank();
  return ranks;
}

int TowerSeason::Score() {
  // The server's answer may be older than the last win.
  return std::clamp(std::max(ToInt(Ranks().MyRankData()->Score), WonFloor()), 0, TopFloor());
}

void TowerSeason::RecordWin(int floor) {
  UserData& user = *Root::Instance()->UserData;
  SaveManager::SetValue(user.TowerSeasonFloor, std::max(WonFloor(), floor), UserData::DataType::UserInfo);
  SaveManager::SetValue(user.TowerSeasonEnd, Countdown::NextSeasonEnd(), UserData::DataType::UserInfo);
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
