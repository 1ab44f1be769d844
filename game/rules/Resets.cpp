// What comes back to the player with a new day, a new round of tickets, a new week.

#include <algorithm>

#include "game/app/Root.h"
#include "game/app/device/DeviceSettings.h"
#include "game/app/services/AdManager.h"
#include "game/data/GameData.h"
#include "game/data/TransformationData.h"
#include "game/data/records/DragonInfoData.h"
#include "game/data/records/FarmTableData.h"
#include "game/hud/HUD.h"
#include "game/rules/OnScreen.h"
#include "game/rules/ReachedLevels.h"
#include "game/rules/SavedList.h"
#include "game/rules/TimeManager.h"
#include "game/rules/TownTasks.h"
#include "game/state/SaveManager.h"
#include "game/state/StoredTime.h"
#include "game/state/UserData.h"

namespace kestrune {

namespace {

using Topic = UserData::DataType;

void Set(int& field, int value, Item asset, const Event<int>& onChange) {
  SaveManager::SetAssetEncrypted(field, value, asset);
  onChange(value);
}
void TopUp(int& field, int most, Item asset, const Event<int>& onChange) {
  Set(field, std::max(field, most), asset, onChange);
}
void TopUp(int& field, int most, Topic topic) {
  SaveManager::SetValue(field, std::max(field, most), topic);
}

// Lists and maps whose entries all go back to one value.
template <class List>
void SetAll(List& list, typename List::value_type value, Topic topic) {
  std::fill(list.begin(), list.end(), value);
  SaveManager::AddChangedDataType(topic);
}
void SetAll(std::map<int, int>& counts, int value, Topic topic) {
  for (auto& [id, count] : counts) count = value;
  SaveManager::AddChangedDataType(topic);
}

template <class Quest>
void StartAnew(std::map<int, Quest>& quests, Topic topic) {
  for (auto& [id, quest] : quests) {
    quest.GetReward = false;
    quest.Progress = 0;
  }
  SaveManager::AddChangedDataType(topic);
}

// A month starts with the daily reset of its first day. The first call only notes the time.
void ResetMonthlyPacks(UserData& user, std::int64_t now) {
  using namespace std::chrono;
  const auto monthOf = [](std::int64_t time) {
    const year_month_day date(floor<days>(sys_seconds(seconds(time))));
    return date.year() / date.month();
  };
  const std::int64_t last = ToSeconds(user.MonthlyPackResetTime);
  if (last > 0 && monthOf(now) <= monthOf(last)) return;
  if (last > 0) SetAll(user.MonthlyPackBuyCount, 0, Topic::Store);
  SaveManager::SetValue(user.MonthlyPackResetTime, std::to_string(now), Topic::Store);
}

}  // namespace

int Root::GetDungeonMaxTicket() const {
  return 2 + (UserData->Membership1 >= 1) + (UserData->Membership2 >= 1);
}
int Root::GetLumberyMaxTicket() const {
  return 1 + (UserData->Membership3 >= 1);
}
int Root::GetFishingMaxTicket() const {
  return 3 + (UserData->Membership3 >= 1);
}
int Root::GetCookMaxTicket() const {
  return 3 + (UserData->Membership3 >= 1);
}

void Root::RefreshDailyData() {
  auto& user = *UserData;
  // Guests are asked again to link their account.
  if (user.GetAccountInfo(UserData::AccountInfoType::LoginType) == "guest" &&
      DeviceSettings::ShowLinkAccount.Get() == 1)
    DeviceSettings::ShowLinkAccount.Set(0);

  user.ShowGachaNotice = true;
  user.DailyKillCount = user.KillRubyReward = user.GuildDonate = 0;
  user.KillCountDest = 300;
  SetAll(user.NotiReward, 0, Topic::UserInfo);

  TopUp(user.GuildDungeonTicket, 2, Item::GuildDungeonTicket, OnChangeGuildDungeonTicket);
  TopUp(user.GuildBossTicket, 2, Item::GuildBossTicket, OnChangeGuildBossTicket);
  TopUp(user.WorldBossTicket, 2, Item::WorldBossTicket, OnChangeWorldBossTicket);
  TopUp(user.PVPTicket, 5, Item::PVPTicket, OnChangePVPTicket);

  for (int* left : {&user.FarmAd, &user.FarmStructureAd, &user.HeroTrainingAd, &user.DragonTrainingAd,
                    &user.DragonSwordAd, &user.FishingAd, &user.LabAd, &user.DragonTripAd, &user.OfflineAd,
                    &user.BoxLevelUpAd, &user.JewelAd1, &user.JewelAd2, &user.RuneAd1, &user.RuneAd2})
    SaveManager::SetValue(*left, AdManager::AdsPerDay, Topic::AD);
  for (int* taken : {&user.SRankFree, &user.KRankFree, &user.FirstCharFree, &user.FirstDragonFree, &user.FirstSlotFree,
                     &user.RPackFree, &user.TotalSpendFree, &user.CostumeFree, &user.PackFree, &user.EventPackFree,
                     &user.ConsumeFree, &user.RuneFree, &user.JewelFree, &user.ConsumeRankFree, &user.NewMapFree})
    SaveManager::SetValue(*taken, 0, Topic::DailyFree);

  HUD->CheckWorldBossNotice();

  SaveManager::SetValue(user.WeeklyQuestDay, std::min(user.WeeklyQuestDay + 1, 7), Topic::WeeklyQuest);
  AddWeeklyQuestProgress(WeeklyQuestType::Login, 1);
  CountReachedLevels();
  HUD->UpdateDailyKillCount(0);

  const int houseLevel = user.FarmHouseLevel + TownTasks::HasRisen(*this, user.IsHouseUpgrading, user.HouseUpgradeTime);
  if (const auto* farm = GameData->GetTableDataByID<FarmTableData>(0))
    Set(user.SeedBasic, farm->StatBase[2] + farm->StatMod[2] * (houseLevel - 1), Item::SeedBasic, OnChangeSeedBasic);

  StartAnew(user.DailyQuestDic, Topic::DailyQuest);
  SetAll(user.DailyQuestPointRewardGet, false, Topic::DailyQuest);
  OnScreen::RefillDailyQuests();

  SetAll(user.StoreBuyCountDic, 0, Topic::Store);
  SetAll(user.PVPStoreBuyCountDic, 0, Topic::Store);
  SetAll(user.GuildStoreBuyCountDic, 0, Topic::Store);
  OnScreen::RefillStores();
  HUD->CheckGuildNotice();

  StartAnew(user.RouletteQuestDic, Topic::RouletteQuest);
  OnScreen::RefillRouletteQuests();

  SetAll(user.MemGetReward, 0, Topic::UserInfo);
  HUD->CheckMembershipNotice();

  TopUp(user.LumberyTicket, GetLumberyMaxTicket(), Item::LumberyTicket, OnChangeLumberyTicket);
  TopUp(user.FishingTicket, GetFishingMaxTicket(), Topic::Fishing);
  TopUp(user.CookTicket, GetCookMaxTicket(), Topic::Cook);
  HUD->CheckTownNotice();
  if (user.FertBasic < 1) AddFertBasic(2, Contents::REFRESH_DAILY);

  SetAll(user.DailyPackBuyCount, 0, Topic::Store);
  ResetMonthlyPacks(user, TimeManager->NowTime);
  OnScreen::RefreshPackages();

  // The free gifts and the arena's tickets are back, and yesterday's finished quests are gone.
  HUD->CheckShopNotice();
  HUD->CheckStageRankRubyNotice();
  HUD->CheckNewMapQuestNotice();
  HUD->CheckPVPTimer();
  HUD->CheckDailyQuestNotice();
}

void Root::RefreshCustomHourData() {
  auto& user = *UserData;
  const int most = GetDungeonMaxTicket();
  TopUp(user.DungeonTicket1, most, Item::DungeonTicket1, OnChangeDungeonTicket1);
  TopUp(user.DungeonTicket2, most, Item::DungeonTicket2, OnChangeDungeonTicket2);
  TopUp(user.DungeonTicket3, most, Item::DungeonTicket3, OnChangeDungeonTicket3);
  TopUp(user.DungeonTicket4, most, Item::DungeonTicket4, OnChangeDungeonTicket4);
  TopUp(user.DungeonTicket5, most, Item::DungeonTicket5, OnChangeDungeonTicket5);
  SetAll(user.DungeonAds, AdManager::AdsPerDay, Topic::AD);
  OnScreen::RefreshTownTickets();
  HUD->CheckDungeonNotice();
}

void Root::RefreshWeeklyData() {
  SetAll(UserData->WeeklyPackBuyCount, 0, Topic::Store);
  OnScreen::RefreshPackages();
}

bool Root::IsDragonOwned(const TransformationDataContainer& dragon) const {
  if (dragon.SpecialDragonIdx >= 0) return ReadAt(UserData->HasEventDragon, dragon.SpecialDragonIdx) > 0;
  return UserData->DragonLevel >= dragon.UnlockLevel;
}

// Everybody has the first dragon. Some dragons are not offered yet.
bool Root::IsDragonUnlocked(int place) const {
  if (place == 0) return true;
  const TransformationDataContainer& dragon = TransformationData->DataList.at(place);
  const auto* info = GameData->TableDataDic<DragonInfoData>().Find(dragon.DragonIdx);
  return info && info->Locked != 1 && IsDragonOwned(dragon);
}

int Root::GetUnlockedDragonCount() const {
  int count = 0;
  for (int place = 0; place < int(TransformationData->DataList.size()); ++place) count += IsDragonUnlocked(place);
  return count;
}

void Root::SetContentNew(std::string_view name, bool isNew) {
  SaveManager::SetDictionaryValue(UserData->ContNewDic, std::string(name), isNew, Topic::ContentInit);
}

}  // namespace kestrune
