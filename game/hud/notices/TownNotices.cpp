// The dots on the town's button: is there anything to do in one of its buildings?
#include "game/app/Root.h"
#include "game/data/ContentOpenLevel.h"
#include "game/data/GameData.h"
#include "game/data/records/DragonInfoData.h"
#include "game/data/records/FarmTableData.h"
#include "game/hud/HUD.h"
#include "game/hud/PlayerFacts.h"
#include "game/hud/notices/Dots.h"
#include "game/rules/TimeManager.h"
#include "game/state/StoredTime.h"

namespace kestrune {

namespace {

constexpr int MostAnimalsToBuyAnother = 5, CropsForABlessing = 240;

bool HasFarmTask(const Root& root, const UserData& user) {
  const auto canRaise = [&](int building, bool isUpgrading, int level) {
    const auto* row = root.GameData->GetTableDataByID<FarmTableData>(building);
    return row && !isUpgrading && user.FarmHammer >= std::int64_t(row->GoodsMod) * level;
  };
  return root.CanPlantFarm() || canRaise(0, user.IsHouseUpgrading, user.FarmHouseLevel) ||
         canRaise(1, user.IsDogUpgrading, user.FarmDogLevel) ||
         canRaise(2, user.IsCarriageUpgrading, user.FarmCarriageLevel) ||
         (std::ssize(user.AnimalDatas) <= MostAnimalsToBuyAnother && user.AnimalCoin >= 1);
}

bool HasTripTask(const Root& root, const UserData& user) {
  const std::int64_t now = root.TimeManager->NowTime;
  return std::ranges::any_of(user.TripDragonList, [&](const TripDragon& dragon) {
    const auto* row = root.GameData->GetTableDataByID<DragonInfoData>(dragon.ID);
    if (!row || row->Locked == 1) return false;
    if (dragon.Region != -1) return ToSeconds(dragon.TripTime) <= now;
    return ToSeconds(dragon.RestTime) <= now && root.HasDragon(dragon.ID) && root.HasEmptyDragonTripRegion();
  });
}

bool HasTownTask(const Root& root, const UserData& user) {
  return (user.Tutorial >= Tutorial::Lumbery && user.LumberyTicket >= 1) ||
         (user.Tutorial >= Tutorial::Farm && HasFarmTask(root, user)) ||
         (user.Tutorial >= Tutorial::Temple && user.DragonCrops >= CropsForABlessing) ||
         (user.Tutorial >= Tutorial::Lab && root.HasUpgradableLab()) || HasTripTask(root, user) ||
         (user.PlayerLevel >= ContentOpenLevel::Fishing && user.FishingTicket >= 1) ||
         (user.PlayerLevel >= ContentOpenLevel::Cook && user.CookTicket >= 1);
}

}  // namespace

void HUD::CheckTownNotice() {
  RefreshLater([](HUD& hud) {
    const Root& root = *Root::Instance();
    const UserData& user = *root.UserData;
    const bool isOpen = !hud.TownButtonLock->IsShown();
    const bool isNew = PlayerFacts::IsNew(user, {"Farm", "Lab", "DragonTrip", "Lumbery", "Temple", "Fishing", "Cook"});
    ShowDots(*hud.VillageNewDot, isOpen && isNew, *hud.TownNotice, [&] { return isOpen && HasTownTask(root, user); });
  });
}

void HUD::CheckCanHarvest() {
  RefreshLater([](HUD& hud) {
    if (!hud.VillageNewDot->IsShown() && Root::Instance()->CanHarvestFarm()) hud.TownNotice->Show();
  });
}

}  // namespace kestrune
