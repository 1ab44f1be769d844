#include "game/quests/NewMapQuestPopup.h"

#include "engine/base/Numbers.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/NewMapQuestData.h"
#include "game/hud/HUD.h"
#include "game/quests/lists/CostumeReward.h"
#include "game/quests/lists/QuestList.h"
#include "game/rules/TimeManager.h"
#include "game/shop/offers/FreeRubies.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"
#include "game/ui/information/InfoButtons.h"

namespace kestrune {

REGISTER(NewMapQuestPopup);

namespace {

using Topic = UserData::DataType;

UserData& User() {
  return *Root::Instance()->UserData;
}

TableView<NewMapQuestData> Rows() {
  return Root::Instance()->GameData->TableDataDic<NewMapQuestData>();
}

NewMapQuest* RecordOf(int id) {
  const auto found = std::ranges::find(User().NewMapQuest, id, &NewMapQuest::ID);
  return found == User().NewMapQuest.end() ? nullptr : &*found;
}

QuestEntry EntryOf(int id) {
  const NewMapQuest& quest = *RecordOf(id);
  const NewMapQuestData& row = *Rows().Find(id);
  return {
      id, row.DescrKey, quest.ProgressValue, row.Destination, quest.Reward != 0, row.RewardKey, ToInt(row.RewardCount)};
}

bool CanTakeCostume(int id) {
  const NewMapQuest* quest = RecordOf(id);
  return quest && quest->Reward == 1 && Rows().Find(id) && !OwnsCostume(Rows().Find(id)->CustomRewardID);
}

bool HasGift(int id) {
  return CanTakeCostume(id) || (RecordOf(id) && Rows().Find(id) && EntryOf(id).CanGetReward());
}

bool IsFinished(int id) {
  return OwnsCostume(Rows().Find(id)->CustomRewardID) || (RecordOf(id) && EntryOf(id).IsComplete());
}

void SetCurrentChapter(int idx) {
  const int chapter = std::max(std::min(idx, Rows().size() - 1), 0);
  if (User().NewMapIdx != chapter) SaveManager::SetValue(User().NewMapIdx, chapter, Topic::UserInfo);
}

}  // namespace

void NewMapQuestPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  CheckDailyFreeRuby();
  FixNewmapIdx();
  ShowChapter(User().NewMapIdx);
  BindUIEventListener();
}

void NewMapQuestPopup::BindButtons() {
  QuestItems->OnClaim.Add(this, &NewMapQuestPopup::ClaimQuest);
  PrevBtn->OnClick.Add(this, [this] { ShowChapter(newMapIdx - 1); });
  NextBtn->OnClick.Add(this, [this] { ShowChapter(newMapIdx + 1); });
  CustomBtn->OnClick.Add(this, &NewMapQuestPopup::OnCostumeTapped);
  RubyButton->OnClick.Add(this, &NewMapQuestPopup::ClaimRuby);
  Root::Instance()->TimeManager->OnChangeDay.Add(this, &NewMapQuestPopup::CheckDailyFreeRuby);
}

void NewMapQuestPopup::FixNewmapIdx() {
  int idx = 0;
  while (idx + 1 < Rows().size() && IsFinished(idx)) ++idx;
  // A finished chapter stays the current one while it has gifts to claim and the next chapter has none.
  SetCurrentChapter(!HasGift(idx) && HasGift(idx - 1) ? idx - 1 : idx);
}

void NewMapQuestPopup::ShowChapter(int idx) {
  if (!Rows().Find(idx)) return;
  newMapIdx = idx;
  UpdateNewmap();
}

void NewMapQuestPopup::UpdateNewmap() {
  questData = Rows().Find(newMapIdx);
  CustomBtn->Get<ItemInfoButton>()->ID = questData->CustomRewardID;
  for (const Ref<Image>& image : CustomRewards) image->Sprite = CostumeIcon(questData->CustomRewardID);
  UpdateChapter(*questData);
  InitquestItems();
  CheckCanCustomReward();
  CheckArrowBtn();
}

void NewMapQuestPopup::UpdateChapter(const NewMapQuestData& data) {
  ChapterImg->Sprite = Sprite::Find(data.ChapterImg);
  ChapterTitle->SetText(Localized(data.ChapterNameKey));
  ChapterDescr->SetText(Localized(data.ChapterDescr));
  Chapter->SetText(Localized(data.ChapterKey));
}

void NewMapQuestPopup::InitquestItems() {
  QuestItems->Fill(RecordOf(newMapIdx) ? std::vector{newMapIdx} : std::vector<int>{}, EntryOf);
}

void NewMapQuestPopup::CheckAllProgress() {
  QuestItems->CheckAllProgress();
}

bool NewMapQuestPopup::CanGetNewMapQuestCustom() const {
  return CanTakeCostume(newMapIdx);
}

void NewMapQuestPopup::CheckCanCustomReward() {
  CustomBtnDot->SetShown(CanGetNewMapQuestCustom());
  HasGetCustomReward->SetShown(OwnsCostume(questData->CustomRewardID));
}

void NewMapQuestPopup::CheckArrowBtn() {
  NextBtn->object->SetShown(newMapIdx + 1 < Rows().size());
  PrevBtn->object->SetShown(newMapIdx != 0);
  const auto hasGiftWithin = [](int first, int end) {
    while (first < end && !HasGift(first)) ++first;
    return first < end;
  };
  PrevDot->SetShown(hasGiftWithin(0, newMapIdx));
  NextDot->SetShown(hasGiftWithin(newMapIdx + 1, Rows().size()));
}

void NewMapQuestPopup::CheckDailyFreeRuby() {
  RubyButton->object->SetShown(User().NewMapFree <= 0);
}

void NewMapQuestPopup::ClaimQuest(int id) {
  const QuestEntry quest = EntryOf(id);
  RewardSum sum;
  AddItemReward(sum, quest.rewardKey, quest.rewardCount);
  SaveManager::SetValue(RecordOf(id)->Reward, 1, Topic::Quest);
  ShowRewards(sum.Grant(Contents::NEW_MAP_QUEST_REWARD));
  InitquestItems();
  CheckCanCustomReward();
  Root::Instance()->HUD->CheckNewMapQuestNotice();
}

void NewMapQuestPopup::ClaimRuby() {
  ClaimFreeRubies(User().NewMapFree, Contents::NEW_MAP_QUEST_RUBY);
  CheckDailyFreeRuby();
  Root::Instance()->HUD->CheckNewMapQuestNotice();
}

void NewMapQuestPopup::OnCostumeTapped() {
  if (!CanGetNewMapQuestCustom()) return CustomBtn->Get<ItemInfoButton>()->ActivateInfo();
  // The next chapter is set first, so that it is saved with the costume.
  SetCurrentChapter(User().NewMapIdx + 1);
  ClaimCostume(questData->CustomRewardID);
  Root::Instance()->HUD->CheckNewMapQuestNotice();
  ShowChapter(User().NewMapIdx);
}

void NewMapQuestPopup::Close() {
  contentUI->DeactivateNewMap();
}

}  // namespace kestrune
