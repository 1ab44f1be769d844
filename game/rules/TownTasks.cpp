#include "game/rules/TownTasks.h"

#include <algorithm>
#include <string_view>

#include "game/app/Root.h"
#include "game/app/device/DeviceSettings.h"
#include "game/data/ContentOpenLevel.h"
#include "game/data/GameData.h"
#include "game/data/records/CookFarmingData.h"
#include "game/data/records/DragonInfoData.h"
#include "game/data/records/FarmTableData.h"
#include "game/hud/HUD.h"
#include "game/rules/TimeManager.h"
#include "game/state/StoredTime.h"
#include "game/state/UserData.h"

namespace kestrune {

bool TownTasks::InLumberyard(const Root& root) {
  return root.UserData->Tutorial >= Tutorial::Lumbery && root.UserData->LumberyTicket >= 1;
}

bool TownTasks::InTemple(const Root& root) {
  return root.UserData->Tutorial >= Tutorial::Temple && root.UserData->DragonCrops >= CropsForABlessing;
}

bool TownTasks::InLab(const Root& root) {
  return root.UserData->Tutorial >= Tutorial::Lab && root.HasUpgradableLab();
}

bool TownTasks::InRestaurant(const Root& root) {
  return root.UserData->PlayerLevel >= ContentOpenLevel::Cook && root.UserData->CookTicket >= 1 && HasIngredients(root);
}

bool TownTasks::HasIngredients(const Root& root) {
  const auto* first = root.GameData->GetTableDataByID<CookFarmingData>(0);
  return std::ranges::all_of(root.UserData->Ingredients,
                             [needed = first ? first->UseCount : 0](int count) { return count >= needed; });
}

bool TownTasks::AtPond(const Root& root) {
  return root.UserData->PlayerLevel >= ContentOpenLevel::Fishing && root.UserData->FishingTicket >= 1;
}

bool TownTasks::HasRisen(const Root& root, bool isUpgrading, const std::string& end) {
  return isUpgrading && ToSeconds(end) < root.TimeManager->NowTime;
}

bool TownTasks::OnFarm(const Root& root) {
  const UserData& user = *root.UserData;
  if (user.Tutorial < Tutorial::Farm) return false;
  const auto canRaise = [&](int building, int savedLevel, bool isUpgrading, const std::string& end) {
    const auto* row = root.GameData->GetTableDataByID<FarmTableData>(building);
    const bool hasRisen = HasRisen(root, isUpgrading, end);
    const int level = savedLevel + hasRisen;
    return row && isUpgrading == hasRisen && level < row->MaxLevel &&
           user.FarmHammer >= std::int64_t(row->GoodsMod) * level;
  };
  return root.CanPlantFarm() || canRaise(0, user.FarmHouseLevel, user.IsHouseUpgrading, user.HouseUpgradeTime) ||
         canRaise(1, user.FarmDogLevel, user.IsDogUpgrading, user.DogUpgradeTime) ||
         canRaise(2, user.FarmCarriageLevel, user.IsCarriageUpgrading, user.CarriageUpgradeTime) ||
         (std::ssize(user.AnimalDatas) < AnimalLimit && user.AnimalCoin >= 1);
}

bool TownTasks::ForTrips(const Root& root) {
  if (root.GetUnlockedDragonCount() < DragonsForTrips) return false;
  const std::int64_t now = root.TimeManager->NowTime;
  return std::ranges::any_of(root.UserData->TripDragonList, [&](const TripDragon& dragon) {
    const auto* row = root.GameData->GetTableDataByID<DragonInfoData>(dragon.ID);
    if (!row || row->Locked == 1) return false;
    if (dragon.Region != -1) return ToSeconds(dragon.TripTime) <= now;
    return ToSeconds(dragon.RestTime) <= now && root.HasDragon(dragon.ID) && root.HasEmptyDragonTripRegion();
  });
}

bool TownTasks::OpenTrips(Root& root) {
  constexpr std::string_view Content = "DragonTrip";
  if (root.UserData->Tutorial < Tutorial::Lumbery || root.GetUnlockedDragonCount() < DragonsForTrips ||
      DeviceSettings::DragonUnlockAlert.Get() != 0)
    return false;
  DeviceSettings::DragonUnlockAlert.Set(1);
  // Another device has announced the trips already.
  if (root.UserData->ContNewDic.contains(Content)) return false;
  root.SetContentNew(Content, true);
  root.HUD->CheckTownNotice();
  return true;
}

}  // namespace kestrune
