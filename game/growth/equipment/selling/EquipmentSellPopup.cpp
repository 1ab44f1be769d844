#include "game/growth/equipment/selling/EquipmentSellPopup.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/GameUtilities.h"
#include "game/growth/equipment/EquipmentFrame.h"
#include "game/growth/equipment/EquipmentRules.h"
#include "game/growth/equipment/selling/EquipmentSellView.h"

namespace kestrune {

REGISTER(EquipmentSellPopup);

void EquipmentSellPopup::BindButtons() {
  SellBtn->OnClick.Add(this, &EquipmentSellPopup::Sell);
}

void EquipmentSellPopup::Initialize(Ref<EquipmentFrame> equipmentFrame, std::vector<Held<Equipment>> equipments) {
  frame = equipmentFrame;
  Open();
  equipmentList = std::move(equipments);
  const bool isOne = equipmentList.size() == 1;
  OneSell->SetShown(isOne);
  MultiSell->SetShown(!isOne);
  if (isOne) {
    ShowPiece(*equipmentList.front(), *ItemImage, *ItemBG, *Level);
  } else {
    SellView->InitItemView(equipmentList);
    SellView->ScrollToFirst();
    SellView->UpdateElements();
  }
  double gold = 0;
  for (const Held<Equipment>& piece : equipmentList) gold += SalePrice(*piece);
  SellGold->SetText(GameUtilities::Number::Convert(gold));
}

void EquipmentSellPopup::Sell() {
  SellWithReward(equipmentList);
  frame->SellList.clear();
  frame->RefreshBag();
  object->Hide();
}

void EquipmentSellPopup::Close() {
  if (equipmentList.size() == 1) frame->ActivateEquipmentInfo(equipmentList.front());
  object->Hide();
}

}  // namespace kestrune
