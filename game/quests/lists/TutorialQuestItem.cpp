/*
 * Shows something that opens along the way, with its condition and its gift, and lets the player
 * claim the gift. Initialize keeps a pointer to the table row, not a copy, so the row has to
 * outlive the item. Whether the gift is claimed or reached is worked out from the user data at
 * each call, and the marks follow only when CheckGetReward runs.
 */
#include "game/quests/lists/TutorialQuestItem.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/records/TutorialQuestData.h"
#include "game/hud/HUD.h"
#include "game/quests/TutorialQuestPopup.h"
#include "game/quests/lists/QuestEntry.h"
#include "game/state/UserData.h"
#include "game/ui/ItemFrame.h"
#include "game/ui/information/InformationPopup.h"

namespace kestrune {

REGISTER(TutorialQuestItem);

// Steps compare by their order, so one that has been passed still counts as reached. A row for
// level 30 is reached at 30, not at 29.
bool TutorialQuestItem::IsReached(const TutorialQuestData& row) {
  const UserData& user = *Root::Instance()->UserData;
  return row.IsStageTutorial() ? user.Tutorial >= row.Tutorial : user.PlayerLevel >= row.PlayerLevel;
}

void TutorialQuestItem::OnCreate() {
  rewardButton->OnClick.Add(this, &TutorialQuestItem::OnTap);
}

void TutorialQuestItem::Initialize(Ref<TutorialQuestPopup> owner, const TutorialQuestData& row) {
  popup = owner;
  data = &row;
  Title->SetText(Localized(row.NameKey));
  RewardCount->SetText(NumberText(row.RewardCount));
  Condition->SetText(row.IsStageTutorial() ? Localized(Texts::StageLabel, row.ShownStage())
                                           : Localized(Texts::LevelLabel, row.PlayerLevel));
  RewardIcon->Sprite = ItemIcon(row.RewardKey);
  FrameAsItem(*RewardIcon, row.RewardKey);
  QuestIcon->Sprite = Sprite::Find(row.QuestIcon);
  Root::Instance()->HUD->AddItemInfo(Locked, row.RewardKey);
  CheckGetReward();
}

// Needs Initialize to have set `data`, and an entry for the row in TutorialQuestDic; at() throws
// without one.
bool TutorialQuestItem::IsClaimed() const {
  return Root::Instance()->UserData->TutorialQuestDic.at(data->ID).GetReward;
}

bool TutorialQuestItem::CanGetReward() const {
  return !IsClaimed() && IsReached(*data);
}

// Exactly one of the three marks is shown: claimed, ready to claim, or not yet reached.
void TutorialQuestItem::CheckGetReward() {
  HasGetReward->SetShown(IsClaimed());
  RewardDot->SetShown(CanGetReward());
  Locked->SetShown(!IsClaimed() && !IsReached(*data));
}

void TutorialQuestItem::OnTap() {
  // The button is bound in OnCreate, so a tap may come before Initialize has set the row.
  if (!data) return;
  // The claim is left to the popup's GetAllItem; a tap with nothing to claim here opens the
  // information on the reward instead.
  if (CanGetReward()) return popup->GetAllItem();
  HUD& hud = *Root::Instance()->HUD;
  hud.ActivateInformationPopup();
  hud.InformationPopup->InitializeWithAsset(0, data->RewardKey);
}

}  // namespace kestrune
