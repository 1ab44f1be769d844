#include "game/rules/EventRollovers.h"

#include <algorithm>

#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/EventQuestData.h"
#include "game/data/records/IAPData.h"
#include "game/data/records/TotalSpendRewardData.h"
#include "game/net/RemoteData.h"
#include "game/rules/OnScreen.h"
#include "game/rules/SavedList.h"
#include "game/rules/TimeManager.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"

namespace kestrune {

namespace {

using Topic = UserData::DataType;

// The store numbers the packages of a spend event by its type.
constexpr int FirstSpendPackage = 101;
// What a new player's state holds instead of a roulette.
constexpr const char* NoRoulette = "202504280000";

bool IsEarlier(const std::string& first, const std::string& second) {
  return TimeManager::ConvertKoreanDateToUnix(first) < TimeManager::ConvertKoreanDateToUnix(second);
}

// What the smallest pack costs, in which the tiers are counted; 0 while the store has not told.
Decimal TierUnit() {
  const auto* first = Root::Instance()->GameData->GetTableDataByID<IAPData>(0);
  return first ? OnScreen::PriceOf(first->Google_PID) : Decimal();
}

// Money was paid for them, so they are not lost with their event.
void PayReachedTiers() {
  Root& root = *Root::Instance();
  std::vector<ItemData> rewards;
  for (const TotalSpendRewardData& tier : root.GameData->TableDataDic<TotalSpendRewardData>())
    for (int i = 0; i < tier.ItemList.size() && EventRollovers::IsUnclaimed(tier); ++i)
      root.SetRewardItemDatas(tier.ItemList[i], tier.ItemCnt[i], rewards, Contents::TOTAL_SPEND_REWARD);
  if (!rewards.empty()) OnScreen::ShowRewards(rewards);
}

}  // namespace

void EventRollovers::AtLogin() {
  if (Root::Instance()->UserData->TotalSpendPoint > 0) ConvertSpendPoints(TierUnit());
  SpendEvent();
  TotalSpend();
  Roulette();
}

void EventRollovers::ConvertSpendPoints(Decimal price) {
  // While the store has not told the price, the points wait for the next start.
  if (price <= 0) return;
  const Root& root = *Root::Instance();
  auto& user = *root.UserData;
  const Decimal amount = (price * Decimal(user.TotalSpendPoint)).Ceiling();
  SaveManager::SetValue(user.TotalSpendPoint, 0, Topic::UserInfo);
  SaveManager::SetValue(user.TotalSpendPrice, user.TotalSpendPrice + amount, Topic::UserInfo);
  root.SaveManger->Save();
}

void EventRollovers::SpendEvent() {
  const Root& root = *Root::Instance();
  auto& user = *root.UserData;
  const auto& event = root.RemoteData->CurrentConsumeEvent;
  if (!event || !IsEarlier(user.EndDate, event->EndTime)) return;

  SaveManager::SetValue(user.EndDate, event->EndTime, Topic::EventQuest);
  SaveManager::SetValue(user.EventStep, 1, Topic::EventQuest);
  SaveManager::SetValue(user.EventProgress, 0, Topic::EventQuest);
  user.EventQuest.clear();
  for (const EventQuestData& row : root.GameData->TableDataDic<EventQuestData>())
    if (row.Type == event->Type) user.EventQuest.emplace_back().ID = row.ID;
  for (const IAPData& product : root.GameData->TableDataDic<IAPData>())
    if (product.Type == std::int64_t(event->Type) + FirstSpendPackage)
      SaveManager::SetDictionaryValue(user.IAPBuyCountDic, product.ID, 0, Topic::Store);
  std::ranges::fill(user.ConsumePackBuyCount, 0);
  SaveManager::AddChangedDataType(Topic::Store);
}

void EventRollovers::TotalSpend() {
  const Root& root = *Root::Instance();
  auto& user = *root.UserData;
  const auto& event = root.RemoteData->CurrentTotalSpendEvent;
  if (!event || !IsEarlier(user.TotalSpendEndDate, event->EndTime)) return;
  if (user.TotalSpendPrice > Decimal() && TierUnit() <= Decimal()) return;
  PayReachedTiers();

  SaveManager::SetValue(user.TotalSpendEndDate, event->EndTime, Topic::Time);
  SaveManager::SetValue(user.TotalSpendPrice, Decimal(), Topic::UserInfo);
  SaveManager::SetValue(user.TotalSpendPoint, 0, Topic::UserInfo);
  std::ranges::fill(user.TotalSpendRewardGet, 0);
}

bool EventRollovers::IsUnclaimed(const TotalSpendRewardData& tier) {
  const Root& root = *Root::Instance();
  const auto& event = root.RemoteData->CurrentTotalSpendEvent;
  const Decimal unit = TierUnit();
  return event && tier.EventType == event->Type && ReadAt(root.UserData->TotalSpendRewardGet, tier.ID) <= 0 &&
         unit > Decimal() && root.UserData->TotalSpendPrice >= unit * Decimal(tier.SpendPoint);
}

void EventRollovers::Roulette() {
  const Root& root = *Root::Instance();
  auto& user = *root.UserData;
  const RemoteData& remote = *root.RemoteData;
  if (!IsEarlier(user.RouletteEndDate, remote.RouletteEventEndTime)) return;

  SaveManager::SetValue(user.RouletteEndDate, remote.RouletteEventEndTime, Topic::RouletteQuest);
  const bool isFirst = user.RouletteStartDate == NoRoulette;
  if (!isFirst && !IsEarlier(user.RouletteStartDate, remote.RouletteEventStartTime)) return;
  SaveManager::SetValue(user.RouletteStartDate, remote.RouletteEventStartTime, Topic::RouletteQuest);
  if (isFirst) return;

  user.RouletteStep = user.RoulettePlayCount = 0;
  std::fill(user.RouletteRewardGet.begin(), user.RouletteRewardGet.end(), false);
  user.RouletteQuestDic.clear();
  for (const RouletteQuestData& row : root.GameData->TableDataDic<RouletteQuestData>()) {
    RouletteQuest& quest = user.RouletteQuestDic[row.ID];
    quest.ID = row.ID;
    // These tickets are no longer used.
    quest.type = row.QuestType == RouletteQuestType::UseSwordRuneTicket ? RouletteQuestType::KillEnemy : row.QuestType;
  }
}

}  // namespace kestrune
