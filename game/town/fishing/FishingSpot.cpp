/*
 * Upgrades the fishing spot in two stages: StartUpgrade pays and starts the timer, and
 * CompleteDueUpgrade raises the saved level once that timer has run out.
 */
#include "game/town/fishing/FishingSpot.h"

#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/FishingLevelData.h"
#include "game/state/SaveManager.h"

namespace kestrune {

namespace {

int& Level() {
  return Root::Instance()->UserData->FishingSpotLevel;
}

}  // namespace

int FishingSpot::HighestLevel() {
  return Root::Instance()->GameData->TableDataDic<FishingLevelData>().size();
}

bool FishingSpot::IsAtHighestLevel() {
  return Level() >= HighestLevel();
}

int FishingSpot::Price() {
  const auto* row = Root::Instance()->GameData->GetTableDataByID<FishingLevelData>(Level());
  return row ? row->NeedHammer : 0;
}

bool FishingSpot::StartUpgrade() {
  if (!Root::Instance()->AddFishingHammer(-Price(), Contents::FISHING_UPGRADE)) return false;
  // In seconds: level 3 waits 10800. The level is widened before it is multiplied.
  Upgrade().Start(std::int64_t(Level()) * 3600);
  return true;
}

bool FishingSpot::CompleteDueUpgrade() {
  if (!IsUpgrading() || Upgrade().IsRunning()) return false;
  SaveManager::SetValue(Level(), std::min(Level() + 1, HighestLevel()), UserData::DataType::Fishing);
  // Clearing the timer ends IsUpgrading, so the next call returns early instead of raising the
  // level a second time.
  Upgrade().Clear();
  return true;
}

}  // namespace kestrune
