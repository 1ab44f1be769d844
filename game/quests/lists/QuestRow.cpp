/*
 * Fills one row of a quest list from a QuestEntry. Initialize writes the parts that stay the same
 * for a quest and ends in SetProgress, which can be called alone for a refresh.
 */
#include "game/quests/lists/QuestRow.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/ui/ItemFrame.h"

namespace kestrune {

REGISTER(QuestRow);

void QuestRow::Initialize(const QuestEntry& quest) {
  id = quest.id;
  Title->SetText(Localized(quest.titleText, quest.destination));
  RewardCount->SetText(NumberText(quest.rewardCount));
  RewardIcon->Sprite = ItemIcon(quest.rewardKey);
  FrameAsItem(*RewardIcon, quest.rewardKey);
  // An optional field, like Locked below, so it may be null.
  if (ClearPointText) ClearPointText->SetText(NumberText(quest.clearPoint));
  Root::Instance()->HUD->AddItemInfo(RewardIconBg, quest.rewardKey);
  SetProgress(quest);
}

void QuestRow::SetProgress(const QuestEntry& quest) {
  ProgressText->SetText(quest.IsLocked() ? quest.opensAt : FormatText("{0}/{1}", quest.progress, quest.destination));
  if (Locked) Locked->SetShown(quest.IsLocked());
  // A complete quest fills the gauge whatever its destination. Otherwise 3 of 12 gives 0.25,
  // negative progress counts as 0, and the divisor is at least 1.
  ProgressGauge->Fill =
      quest.IsComplete() ? 1 : float(std::max(quest.progress, 0)) / float(std::max(quest.destination, 1));
  HasGetReward->SetShown(quest.claimed);
  RewardDot->SetShown(quest.CanGetReward());
  // An unfinished quest keeps its button, in gray; it disappears once the reward is claimed.
  rewardButton->object->SetShown(!quest.claimed);
  rewardButton->Image()->Sprite = Sprite::Find(quest.IsComplete() ? "ui_cha_green_btn" : "ui_cha_gray_btn");
}

}  // namespace kestrune
