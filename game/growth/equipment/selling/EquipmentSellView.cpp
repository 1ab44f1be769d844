#include "game/growth/equipment/selling/EquipmentSellView.h"

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/growth/equipment/EquipmentRules.h"

namespace kestrune {

REGISTER(EquipmentSellItem);
REGISTER(EquipmentSellView);

void EquipmentSellView::InitItemView(std::vector<Held<Equipment>> list) {
  equipmentList = std::move(list);
  SetElementCount(int(equipmentList.size()));
}

void EquipmentSellView::UpdateElement(ListViewItem& item) {
  const auto& cell = static_cast<EquipmentSellItem&>(item);
  ShowPiece(*equipmentList.at(item.Index), *cell.ItemImage, *cell.ItemBG, *cell.Level);
}

}  // namespace kestrune
