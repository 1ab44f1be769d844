#include "game/growth/equipment/selling/EquipmentBoxRewardWindow.h"

#include "engine/base/Numbers.h"
#include "engine/base/TextFormat.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Label.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/GameUtilities.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/data/GameData.h"
#include "game/data/Grades.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/ui/ContentUI.h"
#include "game/ui/RewardItem.h"

namespace kestrune {

REGISTER(EquipmentBoxRewardWindow);

void EquipmentBoxRewardWindow::Initialize(double equipmentGold, double salesGold) {
  CloseNotice->Hide();
  GoldText->SetText(GameUtilities::Number::Convert(equipmentGold));
  AutoSalesGoldText->SetText(GameUtilities::Number::Convert(salesGold));
  SFXManager::Instance()->PlaySFX("GetReward", 1.5f, true);
  BindUIEventListener();
  StopAllRoutines();
  StartRoutine(Reveal(equipmentGold + salesGold));
}

Routine EquipmentBoxRewardWindow::Reveal(double gold) {
  GoldItem->object->Hide();
  GoldItem->DeactivateFx();
  for (const Ref<WidgetGroup>& line : SellResults) {
    Tween::KillOn(line);
    line->Opacity = 0;
  }
  co_await RealSeconds{0.25f};

  const Root& root = *Root::Instance();
  if (const ItemTableData* row = root.GameData->GetItemTableData(Item::Gold)) {
    const ItemData item = root.GetItemData(*row, ToInt(gold));
    GoldItem->object->Show();
    GoldItem->Init(item.Name, item.Icon, GradeBox(0), FormatText(gold > 1000 ? "{0:N0}" : "{0}", ToInt64(gold)),
                   "normal");
  }
  co_await RealSeconds{0.15f};

  for (const Ref<WidgetGroup>& line : SellResults) Tween::Fade(line, 1, 0.25f).RealTime();
}

void EquipmentBoxRewardWindow::Close() {
  if (!IsOpen(contentUI->HeroPopup)) contentUI->DeactivateEquipmentBoxReward();
  Dismiss();
  CloseAction.Run();
}

}  // namespace kestrune
