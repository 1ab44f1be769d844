#pragma once

#include <vector>

#include "engine/scene/Held.h"
#include "engine/ui/ListView.h"

namespace kestrune {

struct Equipment;

class EquipmentSellItem : public ListViewItem {
  CONTENT(EquipmentSellItem);

 public:
  FIELD(Ref<class Image>, ItemImage);
  FIELD(Ref<class Image>, ItemBG);
  FIELD(Ref<class Label>, Level);
};

// The pieces that are about to be sold.
class EquipmentSellView : public ListView {
  CONTENT(EquipmentSellView);

 public:
  void InitItemView(std::vector<Held<Equipment>> list);
  void UpdateElement(ListViewItem& item) override;

 private:
  std::vector<Held<Equipment>> equipmentList;
};

}  // namespace kestrune
