/*
 * Shows the roulette's quests in a list and claims all finished ones with one press. The player's
 * progress lies in RouletteQuestDic, the goals and rewards in the quest table; EntryOf joins the
 * two into the QuestEntry that the list, the notice check and the claim all read. After a claim
 * the list, the mission notice of the roulette popup and the general notice are refreshed.
 */
#include "game/quests/events/RouletteQuestPopup.h"

#include <algorithm>

#include "game/app/RequiredRow.h"
#include "game/data/records/RouletteQuestData.h"
#include "game/hud/Notices.h"
#include "game/quests/events/RoulettePopup.h"
#include "game/quests/lists/QuestList.h"
#include "game/state/SaveManager.h"
#include "game/ui/Countdown.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(RouletteQuestPopup);

namespace {

std::map<int, RouletteQuest>& Quests() {
  return Root::Instance()->UserData->RouletteQuestDic;
}

// Follows the order of the table and leaves out rows for which the player has no entry, since
// EntryOf would throw on them.
std::vector<int> QuestIds() {
  std::vector<int> ids;
  for (const RouletteQuestData& row : Root::Instance()->GameData->TableDataDic<RouletteQuestData>())
    if (Quests().contains(row.ID)) ids.push_back(row.ID);
  return ids;
}

QuestEntry EntryOf(int id) {
  const RouletteQuest& quest = Quests().at(id);
  const RouletteQuestData& row = RequiredRow<RouletteQuestData>(id);
  return {id, row.NameKey, quest.Progress, row.Destination, quest.GetReward, row.RewardKey, row.RewardCount};
}

}  // namespace

void RouletteQuestPopup::Initialize(Ref<RoulettePopup> roulette) {
  roulettePopup = roulette;
  Open();
  InitQuestItems();
  Timer->Run(Countdown::NextDailyReset, Countdown::Clock);
}

void RouletteQuestPopup::BindButtons() {
  // The id of the pressed row is dropped: a claim on one row takes the rewards of all finished
  // quests.
  QuestItems->OnClaim.Add(this, [this](int) { GetAllItem(); });
}

void RouletteQuestPopup::InitQuestItems() {
  QuestItems->Fill(QuestIds(), EntryOf);
}

void RouletteQuestPopup::CheckAllProgress() {
  QuestItems->CheckAllProgress();
}

bool RouletteQuestPopup::HasFinishedQuest() {
  return std::ranges::any_of(Root::Instance()->GameData->TableDataDic<RouletteQuestData>(), [](const auto& row) {
    // The contains test has to come first, because EntryOf looks the id up with at().
    return Quests().contains(row.ID) && EntryOf(row.ID).CanGetReward();
  });
}

void RouletteQuestPopup::GetAllItem() {
  RewardSum sum;
  for (const int id : QuestIds())
    if (const QuestEntry quest = EntryOf(id); quest.CanGetReward()) {
      AddItemReward(sum, quest.rewardKey, quest.rewardCount);
      // Marked in the same pass that sums the reward, so the refilled list and a second press find
      // nothing left to claim.
      SaveManager::SetValue(Quests().at(id).GetReward, true, UserData::DataType::RouletteQuest);
    }
  const std::vector<ItemData> rewards = sum.Grant(Contents::ROULETTE_QUEST_GET_ALL_ITEM);
  // Saved after both the marks and the grant, so that one save holds the two together.
  Root::Instance()->SaveManger->Save();
  ShowRewards(rewards);
  InitQuestItems();
  roulettePopup->CheckMissionNotice();
  CheckNotices({Notice::Roulette});
}

}  // namespace kestrune
