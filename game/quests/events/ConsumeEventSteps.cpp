#include "game/quests/events/ConsumeEventSteps.h"

#include <algorithm>

#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/RequiredRow.h"
#include "game/data/records/EventQuestData.h"
#include "game/hud/HUD.h"
#include "game/net/RemoteData.h"
#include "game/quests/lists/QuestList.h"
#include "game/state/SaveManager.h"
#include "game/ui/Messages.h"
#include "game/ui/RewardPicture.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(ConsumeEventSteps);

namespace {

constexpr auto Topic = UserData::DataType::EventQuest;

UserData& User() {
  return *Root::Instance()->UserData;
}

const std::optional<ConsumeEventInfoData>& CurrentEvent() {
  return Root::Instance()->RemoteData->CurrentConsumeEvent;
}

// Null for a quest of an event that has ended.
EventQuest* FindQuest(int id) {
  const auto quest = std::ranges::find(User().EventQuest, id, &EventQuest::ID);
  return quest == User().EventQuest.end() ? nullptr : &*quest;
}

std::vector<int> QuestIds(int step) {
  const Root& root = *Root::Instance();
  std::vector<int> ids;
  for (const EventQuestData& row : root.GameData->TableDataDic<EventQuestData>())
    if (row.Type == root.RemoteData->ConsumeEvent() && row.Step == step && FindQuest(row.ID)) ids.push_back(row.ID);
  return ids;
}

QuestEntry EntryOf(int id) {
  const EventQuest quest = FindQuest(id) ? *FindQuest(id) : EventQuest();
  const EventQuestData& row = RequiredRow<EventQuestData>(id);
  return {id, row.DescrKey, quest.ProgressValue, row.Dest, quest.Reward != 0, row.RewardKey, row.RewardCount};
}

}  // namespace

void ConsumeEventSteps::OnCreate() {
  for (int step = 1; step <= StepCount(); ++step)
    StepButton[step - 1]->OnClick.Add(this, [this, step] {
      if (step <= User().EventStep) SetEventStep(step);
    });
  StepRewardBtn->OnClick.Add(this, &ConsumeEventSteps::PressStepReward);
  Items->OnClaim.Add(this, [this](int id) {
    if (RequiredRow<EventQuestData>(id).Step == User().EventStep) GetAllItems();
  });
}

void ConsumeEventSteps::SetEventStep(int step) {
  const int shown = std::clamp(step, 1, StepCount());
  SelectTab(StepButton, shown - 1);
  for (int i = 0; i < StepCount(); ++i) StepLock.at(i)->SetShown(i >= User().EventStep);
  const std::vector<int> ids = QuestIds(shown);
  Items->Fill(ids, EntryOf);
  SetStepRewardGauge(ids);
  InitStepReward(step);
}

void ConsumeEventSteps::SetStepRewardGauge(const std::vector<int>& questIds) {
  const int claimed = int(std::ranges::count_if(questIds, [](int id) { return EntryOf(id).claimed; }));
  StepRewardText->SetText(FormatText("{0}/{1}", claimed, int(questIds.size())));
  StepRewardGauge->Fill = questIds.empty() ? 0 : float(claimed) / float(questIds.size());
}

void ConsumeEventSteps::InitStepReward(int step) {
  const bool isTaken = step < User().EventStep || User().EventStep > StepCount();
  const bool isReady = !isTaken && Root::Instance()->CanClearEventQuestStep(step);
  StepRewardGet->SetShown(isTaken);
  StepDot->SetShown(isReady);
  GetRewardItemInfo->SetShown(!isReady);
  if (!CurrentEvent()) return;
  StepReward->Sprite = RewardPicture::Of(CurrentEvent()->ConsumeEventStepReward).Icon;
  StepRewardCount->SetText(NumberText(CurrentEvent()->ConsumeEventStepRewardCount));
}

void ConsumeEventSteps::GetAllItems() {
  RewardSum sum;
  for (const int id : QuestIds(User().EventStep))
    if (const QuestEntry quest = EntryOf(id); quest.CanGetReward()) {
      AddItemReward(sum, quest.rewardKey, quest.rewardCount);
      SaveManager::SetValue(FindQuest(id)->Reward, 1, Topic);
    }
  ShowRewards(sum.Grant(Contents::CONSUME_GET_ALL_ITEMS));
  SetEventStep(User().EventStep);
  Root::Instance()->HUD->CheckConsumeEventQuestNotice();
}

// Claims the reward of the player's current step, whichever step is shown.
void ConsumeEventSteps::PressStepReward() {
  Root& root = *Root::Instance();
  const int step = User().EventStep;
  if (step > StepCount() || !CurrentEvent()) return;
  const int key = CurrentEvent()->ConsumeEventStepReward, count = CurrentEvent()->ConsumeEventStepRewardCount;
  if (!root.CanClearEventQuestStep(step)) return ShowItemInfo(key);
  SaveManager::SetValue(User().EventStep, step + 1, Topic);
  ShowRewards({root.AddRewardByID(Item(key), count, Contents::CONSUME_STEP_REWARD)});
  SetEventStep(step + 1);
  root.HUD->CheckConsumeEventQuestNotice();
}

}  // namespace kestrune
