#include "game/rules/EventRollovers.h"

#include <algorithm>

#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/EventQuestData.h"
#include "game/data/records/IAPData.h"
#include "game/data/records/RouletteGaugeData.h"
#include "game/data/records/TotalSpendRewardData.h"
#include "game/hud/HUD.h"
#include "game/net/RemoteData.h"
#include "game/rules/OnScreen.h"
#include "game/rules/RewardSum.h"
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

// The price of the smallest pack, which is the unit of the tiers; 0 while the store has not told it.
Decimal TierUnit() {
  const auto* first = Root::Instance()->GameData->GetTableDataByID<IAPData>(0);
  return first ? OnScreen::PriceOf(first->Google_PID) : Decimal();
}

// Several events may end while the player is away, and other windows open at a start: he sees each list once nothing
// else lies before the stage.
Routine ShowOnStage(std::vector<ItemData> rewards) {
  const Root& root = *Root::Instance();
  const auto account = [&root] { return root.UserData->GetAccountInfo(UserData::AccountInfoType::AccountID); };
  const std::string owner = account();
  co_await Until{[&root] { return root.HUD->IsStageInSight(); }};
  // Another account may have come in between.
  if (account() == owner) OnScreen::ShowRewards(rewards);
}

// The rewards of the player's present step that he has earned and not taken: those of its finished quests and, once all
// are finished, that of the step itself. The ended event is no longer known, but the next one pays as much for a step.
RewardSum OpenStepRewards(const ConsumeEventInfoData& next) {
  const Root& root = *Root::Instance();
  RewardSum open;
  int quests = 0, finished = 0;
  for (const EventQuest& quest : root.UserData->EventQuest) {
    const auto* row = root.GameData->GetTableDataByID<EventQuestData>(quest.ID);
    if (!row || row->Step != root.UserData->EventStep) continue;
    ++quests;
    if (quest.ProgressValue < row->Dest) continue;
    ++finished;
    if (quest.Reward == 0) AddItemReward(open, row->RewardKey, row->RewardCount);
  }
  if (quests > 0 && finished == quests) open.Add(next.ConsumeEventStepReward, next.ConsumeEventStepRewardCount);
  return open;
}

// Money or tickets were paid for what was reached, so it is not lost with its event.
void HandOver(const RewardSum& reached, Contents contents) {
  if (reached.IsEmpty()) return;
  SaveManager::SaveSoon();
  Root::Instance()->StartRoutine(ShowOnStage(reached.Grant(contents)));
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
  const RewardSum reached = OpenStepRewards(*event);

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
  HandOver(reached, Contents::CONSUME_GET_ALL_ITEMS);
}

void EventRollovers::TotalSpend() {
  const Root& root = *Root::Instance();
  auto& user = *root.UserData;
  const auto& event = root.RemoteData->CurrentTotalSpendEvent;
  if (!event || !IsEarlier(user.TotalSpendEndDate, event->EndTime)) return;
  // What was reached is known once the store has told its prices; the clock asks again.
  if (user.TotalSpendPrice > Decimal() && TierUnit() <= Decimal()) return;
  RewardSum reached;
  for (const TotalSpendRewardData* tier : OpenSpendRewards())
    for (int i = 0; i < tier->ItemList.size(); ++i) reached.Add(tier->ItemList[i], tier->ItemCnt[i]);

  SaveManager::SetValue(user.TotalSpendEndDate, event->EndTime, Topic::Time);
  SaveManager::SetValue(user.TotalSpendPrice, Decimal(), Topic::UserInfo);
  SaveManager::SetValue(user.TotalSpendPoint, 0, Topic::UserInfo);
  std::ranges::fill(user.TotalSpendRewardGet, 0);
  HandOver(reached, Contents::TOTAL_SPEND_REWARD);
}

std::vector<const TotalSpendRewardData*> EventRollovers::OpenSpendRewards() {
  const Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  const auto& event = root.RemoteData->CurrentTotalSpendEvent;
  const Decimal unit = TierUnit();
  std::vector<const TotalSpendRewardData*> open;
  if (!event || unit <= Decimal()) return open;
  for (const TotalSpendRewardData& tier : root.GameData->TableDataDic<TotalSpendRewardData>())
    if (tier.EventType == event->Type && ReadAt(user.TotalSpendRewardGet, tier.ID) <= 0 &&
        user.TotalSpendPrice >= unit * Decimal(tier.SpendPoint))
      open.push_back(&tier);
  return open;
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

  RewardSum reached;
  for (const RouletteGaugeData* row : OpenGaugeRewards()) reached.Add(row->ItemKey, row->Count);
  user.RouletteStep = user.RoulettePlayCount = 0;
  std::fill(user.RouletteRewardGet.begin(), user.RouletteRewardGet.end(), false);
  user.RouletteQuestDic.clear();
  for (const RouletteQuestData& row : root.GameData->TableDataDic<RouletteQuestData>()) {
    RouletteQuest& quest = user.RouletteQuestDic[row.ID];
    quest.ID = row.ID;
    // Nothing takes rune tickets, so such a quest could never be finished.
    quest.type = row.QuestType == RouletteQuestType::UseSwordRuneTicket ? RouletteQuestType::KillEnemy : row.QuestType;
  }
  HandOver(reached, Contents::ROULETTE_GAUGE_REWARD);
}

std::vector<const RouletteGaugeData*> EventRollovers::OpenGaugeRewards() {
  const Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  std::vector<const RouletteGaugeData*> open;
  for (const RouletteGaugeData& row : root.GameData->TableDataDic<RouletteGaugeData>())
    if (std::size_t(row.ID) < user.RouletteRewardGet.size() && !user.RouletteRewardGet[row.ID] &&
        user.RoulettePlayCount >= row.Destination)
      open.push_back(&row);
  return open;
}

}  // namespace kestrune
