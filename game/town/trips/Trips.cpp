/*
 * Holds the rules of the dragon trips. A dragon is sent to a region, stays there until its trip
 * has been claimed, then rests at home before it is free again. That state lives in the TripDragon
 * records of UserData: Region is -1 at home, and TripTime and RestTime are end times kept as text.
 * Send and Claim do not check whether they are allowed, so callers must do so first.
 */
#include "game/town/trips/Trips.h"

#include <algorithm>

#include "engine/base/TextFormat.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/DailyQuestData.h"
#include "game/data/records/DragonInfoData.h"
#include "game/data/records/DragonTripData.h"
#include "game/data/records/DragonTripExpData.h"
#include "game/data/records/ItemTableData.h"
#include "game/data/records/QuestData.h"
#include "game/rules/OnScreen.h"
#include "game/state/SaveManager.h"
#include "game/town/TownClock.h"

namespace kestrune {

namespace {

constexpr auto Topic = UserData::DataType::DragonTrip;

// The pointer leads into the saved list itself, so a change made through it changes the player's
// data.
TripDragon* FindBy(int TripDragon::* member, int value) {
  auto& dragons = Root::Instance()->UserData->TripDragonList;
  const auto found = std::ranges::find(dragons, value, member);
  return found == dragons.end() ? nullptr : &*found;
}

}  // namespace

TripDragon* Trips::Find(int dragon) {
  return FindBy(&TripDragon::ID, dragon);
}

// Meant for real region IDs: -1 would match the first dragon that is at home.
TripDragon* Trips::DragonIn(int region) {
  return FindBy(&TripDragon::Region, region);
}

bool Trips::TakesPart(int dragon) {
  const auto* row = Root::Instance()->GameData->GetTableDataByID<DragonInfoData>(dragon);
  return row && row->Locked != 1;
}

bool Trips::IsFree(const TripDragon& dragon) {
  return dragon.Region == -1 && TownClock::Until(dragon.RestTime) == 0;
}

bool Trips::HasFreeDragon() {
  const Root& root = *Root::Instance();
  return std::ranges::any_of(root.UserData->TripDragonList, [&](const TripDragon& dragon) {
    // A record alone is not enough, as the list can hold dragons that the player does not have.
    return IsFree(dragon) && TakesPart(dragon.ID) && root.HasDragon(dragon.ID);
  });
}

int Trips::ExpToLeave(const TripDragon& dragon) {
  const auto levels = Root::Instance()->GameData->TableDataDic<DragonTripExpData>();
  // The last level cannot be left and gives 0. With 10 rows, level 9 still has an amount and level
  // 10 has none.
  const DragonTripExpData* row = dragon.LV < levels.size() ? levels.Find(dragon.LV) : nullptr;
  return row ? row->Exp : 0;
}

void Trips::Send(TripDragon& dragon, int region) {
  SaveManager::SetValue(dragon.Region, region, Topic);
  SaveManager::SetValue(dragon.TripTime, NumberText(TownClock::Now() + Seconds), Topic);
  SaveManager::SetValue(dragon.RestTime, "0", Topic);
  OnScreen::AddMainQuestProgress(QuestType::DragonTrip, 1);
  Root::Instance()->AddDailyQuestProgress(DailyQuestType::DragonTrip, 1);
}

std::vector<ItemData> Trips::Claim(TripDragon& dragon, const DragonTripData& region) {
  Root& root = *Root::Instance();
  std::vector<ItemData> rewards;
  // Pays for all Units of a full trip, so the trip must be over. Rewards whose item is not in the
  // table are skipped.
  for (int i = 0; i < std::min(region.RewardKey.size(), region.RewardMOD.size()); ++i)
    if (const auto* item = root.GameData->GetTableDataByID<ItemTableData>(region.RewardKey[i]))
      rewards.push_back(root.AddRewardByID(item->ItemType, region.RewardMOD[i] * Units, Contents::TRIP_REGION_REWARD));
  SaveManager::SetValue(dragon.Region, -1, Topic);
  SaveManager::SetValue(dragon.TripTime, "0", Topic);
  // The rest counts from the claim, not from the end of the trip, and shrinks by two minutes a
  // level: 3600 seconds at level 1, 2520 at level 10.
  SaveManager::SetValue(dragon.RestTime, NumberText(TownClock::Now() + 3720 - 120 * std::int64_t(dragon.LV)), Topic);
  // Comes after the rest is set, so a level gained here shortens only later rests.
  AddExpToDragon(dragon, Units * ExpPerUnit);
  return rewards;
}

void Trips::AddExpToDragon(TripDragon& dragon, int exp) {
  // At the last level no more experience is gathered.
  if (ExpToLeave(dragon) == 0) return;
  SaveManager::SetValue(dragon.DragonExp, dragon.DragonExp + exp, Topic);
  // One claim can bring several levels. If the next two need 100 and 150, 270 points raise the
  // dragon twice and leave 20. At the last level needed is 0, which ends the loop.
  for (int needed; (needed = ExpToLeave(dragon)) > 0 && dragon.DragonExp >= needed;) {
    SaveManager::SetValue(dragon.DragonExp, dragon.DragonExp - needed, Topic);
    SaveManager::SetValue(dragon.LV, dragon.LV + 1, Topic);
  }
}

}  // namespace kestrune
