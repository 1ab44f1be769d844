#include "game/hud/automation/BoxButton.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Image.h"
#include "game/app/Root.h"
#include "game/data/records/EquipmentData.h"
#include "game/growth/equipment/EquipmentRules.h"
#include "game/hud/HUD.h"
#include "game/hud/automation/BetterEquipment.h"
#include "game/rules/TimeManager.h"
#include "game/state/StoredTime.h"
#include "game/state/UserData.h"
#include "game/ui/Figures.h"
#include "game/ui/Widgets.h"

namespace kestrune {

namespace {

// With no more than these the box sleeps.
constexpr int FewBoxes = 10;

}  // namespace

Ref<Skeleton> BoxFigure(const HUD& hud) {
  return hud.EquipmentBoxUnlock->Find("Chest")->Get<Skeleton>();
}

void HUD::UpdateLastAddedEquipment() {
  const std::vector<Held<Equipment>> better = BetterEquipment();
  RecentGetEquipment->object->SetShown(!better.empty());
  EquipmentGetFx1->object->SetShown(!better.empty());
  EquipmentGetFx2->object->SetShown(!better.empty());
  if (!better.empty()) {
    const Equipment& newest = *better.front();
    ShowPiece(newest, *RecentGetEquipmentIcon, *RecentGetEquipment, *RecentGetEquipmentLevel);
    for (const Ref<Skeleton>& glow : {EquipmentGetFx1, EquipmentGetFx2})
      KeepLooping(*glow, "idle_" + std::to_string(RowOf(newest).Grade));
    SetNumber(*GetEquipmentCount, int(better.size()));
  }
  EquipmentBoxUnlock->Find("BagFull")->SetShown(Root::Instance()->IsInvenEquipmentFull());
  CheckEquipmentBoxNoticeState();
}

void HUD::SetEquipmentBoxButtonAnim() {
  const Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  if (user.AutoCreateOpt) return ActivateAutoCreateEquipment();
  if (root.IsInvenEquipmentFull()) return KeepLooping(*BoxFigure(*this), "idle_close_full");
  const bool sleeps = user.ItemBox <= FewBoxes && user.Tutorial > Tutorial::EquipmentBox;
  KeepLooping(*BoxFigure(*this), sleeps ? "idle_close_sleep" : "idle_close");
  if (sleeps) EquipmentBoxButtonNotice->SetShown(!RecentGetEquipment->object->IsShown());
}

void HUD::CheckEquipmentBoxNoticeState() {
  const UserData& user = *Root::Instance()->UserData;
  const bool isOpen = user.Tutorial > Tutorial::TransformDone, runsLow = isOpen && user.ItemBox <= FewBoxes;
  EquipmentBoxButtonNotice->SetShown(runsLow && !RecentGetEquipment->object->IsShown());
  if (!isOpen || !user.AutoCreateOpt) KeepLooping(*BoxFigure(*this), runsLow ? "idle_close_sleep" : "idle_close");
}

void HUD::CheckBoxLevelUp() {
  const Root& root = *Root::Instance();
  BoxLevelUpEffect->SetShown(root.TimeManager->NowTime < ToSeconds(root.UserData->BoxLevelUpTime));
}

void HUD::SetBoxLevel() {
  SetLevelText(*BoxLevelText, Root::Instance()->UserData->BoxLevel);
}

}  // namespace kestrune
