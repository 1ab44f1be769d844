#include "game/quests/WeeklyQuestPopup.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/GameData.h"
#include "game/hud/Notices.h"
#include "game/quests/lists/CostumeReward.h"
#include "game/quests/lists/QuestList.h"
#include "game/quests/lists/WeeklyQuestDayBtn.h"
#include "game/rules/TimeManager.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"
#include "game/ui/information/InfoButtons.h"

namespace kestrune {

REGISTER(WeeklyQuestPopup);

namespace {

UserData& User() {
  return *Root::Instance()->UserData;
}

TableView<WeeklyQuestData> Rows() {
  return Root::Instance()->GameData->TableDataDic<WeeklyQuestData>();
}

// Ascending.
std::vector<int> QuestIds(int day) {
  std::vector<int> ids;
  for (const auto& [id, quest] : User().WeeklyQuestDic)
    if (const WeeklyQuestData* row = Rows().Find(id); row && row->Day == day) ids.push_back(id);
  return ids;
}

QuestEntry EntryOf(int id) {
  const WeeklyQuest& quest = User().WeeklyQuestDic.at(id);
  const WeeklyQuestData& row = *Rows().Find(id);
  // An older save may have counted further than the goal asks for now.
  const int progress = std::min(quest.Progress, row.Destination);
  return {id, row.NameKey, progress, row.Destination, quest.GetReward, row.RewardKey, row.RewardCount};
}

}  // namespace

void WeeklyQuestPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  BindUIEventListener();
  CustomRewardBtn->Get<ItemInfoButton>()->ID = CustomRewardID;
  CustomIcon->Sprite = CostumeIcon(CustomRewardID);
  CheckDay();
  SelectWeeklyDayButtons(std::clamp(User().WeeklyQuestDay, 1, int(QuestDayButtons.size())) - 1);
  CheckCanGetRewardDot();
  SetCustomProgress();
  CheckCanCustomReward();
}

void WeeklyQuestPopup::BindButtons() {
  QuestItems->OnClaim.Add(this, [this](int id) { GetAllItem(Rows().Find(id)->Day); });
  for (int idx = 0; idx < std::ssize(QuestDayButtons); ++idx)
    QuestDayButtons[idx]->Button->OnClick.Add(this, [this, idx] {
      if (!QuestDayButtons[idx]->Locked->IsShown()) SelectWeeklyDayButtons(idx);
    });
  PackageBtn->OnClick.Add(this, [] { Toast(Texts::ComingSoon); });
  CustomRewardBtn->OnClick.Add(this, &WeeklyQuestPopup::OnCostumeTapped);
  Root::Instance()->TimeManager->OnChangeDay.Add(this, [this] {
    if (object->IsShown()) Initialize(contentUI);
  });
}

void WeeklyQuestPopup::CheckDay() {
  for (int idx = 0; idx < std::ssize(QuestDayButtons); ++idx)
    QuestDayButtons[idx]->Locked->SetShown(idx >= User().WeeklyQuestDay);
}

void WeeklyQuestPopup::SelectWeeklyDayButtons(int idx) {
  for (int tab = 0; tab < std::ssize(QuestDayButtons); ++tab) QuestDayButtons[tab]->Select->SetShown(tab == idx);
  InitializeItems(idx + 1);
}

void WeeklyQuestPopup::InitializeItems(int day) {
  QuestItems->Fill(QuestIds(day), EntryOf);
}

void WeeklyQuestPopup::CheckAllProgress() {
  QuestItems->CheckAllProgress();
}

void WeeklyQuestPopup::CheckCanGetRewardDot() {
  const auto isClaimable = [](int id) { return EntryOf(id).CanGetReward(); };
  for (int day = 1; day <= std::ssize(QuestDayButtons); ++day)
    QuestDayButtons[day - 1]->Dot->SetShown(day <= User().WeeklyQuestDay &&
                                            std::ranges::any_of(QuestIds(day), isClaimable));
}

void WeeklyQuestPopup::SetCustomProgress() {
  const auto claimed = std::ranges::count_if(User().WeeklyQuestDic, [](const auto& record) {
    const WeeklyQuestData* row = Rows().Find(record.first);
    return row && row->Day <= User().WeeklyQuestDay && record.second.GetReward;
  });
  DragonSwordGauge->Fill = float(claimed) / float(std::max(Rows().size(), 1));
  DragonSwordGaugeText->SetText(FormatText("{0}/{1}", int(claimed), Rows().size()));
}

void WeeklyQuestPopup::CheckCanCustomReward() {
  const bool claimable = Root::Instance()->CanGetWeeklyMissionCustom();
  CustomBtnDot->SetShown(claimable);
  CustomBtnInfo->SetShown(!claimable);
  HasGetCustomReward->SetShown(OwnsCostume(CustomRewardID));
}

void WeeklyQuestPopup::GetAllItem(int day) {
  RewardSum sum;
  // Each claim counts towards the day's last quest, which may so be claimed in the same pass.
  for (const int id : QuestIds(day))
    if (const QuestEntry quest = EntryOf(id); quest.CanGetReward()) {
      AddItemReward(sum, quest.rewardKey, quest.rewardCount);
      SaveManager::SetValue(User().WeeklyQuestDic.at(id).GetReward, true, UserData::DataType::WeeklyQuest);
      Root::Instance()->AddWeeklyAllClearedProgress(day, 1);
    }
  ShowRewards(sum.Grant(Contents::WEEKLY_QUEST_GET_ALL_ITEM));
  CheckCanGetRewardDot();
  InitializeItems(day);
  SetCustomProgress();
  CheckCanCustomReward();
  CheckNotices({Notice::WeeklyQuest});
}

void WeeklyQuestPopup::OnCostumeTapped() {
  if (!Root::Instance()->CanGetWeeklyMissionCustom()) return CustomRewardBtn->Get<ItemInfoButton>()->ActivateInfo();
  ClaimCostume(CustomRewardID);
  CheckCanCustomReward();
  CheckNotices({Notice::WeeklyQuest});
}

void WeeklyQuestPopup::Close() {
  contentUI->DeactivateWeeklyQuest();
}

}  // namespace kestrune
