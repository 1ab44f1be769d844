/*
 * Builds the ladder of step-up offers and opens it at the player's own rung. Initialize stores the
 * content and fills the list; InitItems makes one card for each table row, hands it the row and
 * this window, and adds up card heights as it goes. The saved EquipmentStepup counts positions in
 * the table, and that sum turns it into a scroll position.
 */
#include "game/shop/offers/EquipmentStepupPopup.h"

#include "engine/ui/Rect.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/EquipmentStepUpData.h"
#include "game/shop/offers/EquipmentStepupItem.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(EquipmentStepupPopup);

void EquipmentStepupPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  InitItems();
  BindUIEventListener();
}

void EquipmentStepupPopup::InitItems() {
  const Root& root = *Root::Instance();
  const auto rows = root.GameData->TableDataDic<EquipmentStepUpData>();
  itemList = ShowEntries<EquipmentStepupItem>(*Scroll->Content->object, *StepUpPrefab, rows.size());
  float height = 0, offset = 0;
  // The scroll position runs from 1 at the top downwards, so the height above the current card is
  // taken as a share of the hidden height: 150 above it with 600 hidden gives 0.75. If no card is
  // current, or nothing is hidden, the list opens at the top.
  for (int i = 0; const EquipmentStepUpData& row : rows) {
    if (i == root.UserData->EquipmentStepup) offset = height;
    EquipmentStepupItem& card = *itemList[i++];
    card.Initialize(this, row);
    card.Arrow->SetShown(row.ID + 1 != rows.size());
    height += card.object->GetRect()->OwnSize().y;
  }
  const float hidden = Scroll->HiddenSize().y;
  Scroll->SetVerticalPosition(hidden > 0 ? 1 - offset / hidden : 1);
}

}  // namespace kestrune
