#pragma once

#include <vector>

#include "engine/scene/Held.h"
#include "game/ui/SubPopup.h"

namespace kestrune {

struct Equipment;
class EquipmentFrame;

// Asks before one piece or several are sold.
class EquipmentSellPopup : public SubPopup {
  CONTENT(EquipmentSellPopup);

 public:
  FIELD(Ref<Object>, OneSell);
  FIELD(Ref<class Image>, ItemImage);
  FIELD(Ref<class Image>, ItemBG);
  FIELD(Ref<class Label>, Level);
  FIELD(Ref<Object>, MultiSell);
  FIELD(Ref<class EquipmentSellView>, SellView);
  FIELD(Ref<class Label>, SellGold);
  FIELD(Ref<class Button>, SellBtn);

  // Opens the popup. One piece is shown large, any other number as a list.
  void Initialize(Ref<EquipmentFrame> equipmentFrame, std::vector<Held<Equipment>> equipments);

 private:
  void BindButtons() override;
  void Sell();
  void Close() override;

  Ref<EquipmentFrame> frame;
  std::vector<Held<Equipment>> equipmentList;
};

}  // namespace kestrune
