#pragma once

#include <vector>

#include "engine/scene/Held.h"
#include "engine/ui/ListView.h"

namespace kestrune {

struct Equipment;
class EquipmentFrame;

// A piece in the bag.
class EquipmentItem : public ListViewItem {
  CONTENT(EquipmentItem);

 public:
  FIELD(Ref<class WidgetGroup>, CanvasGroup);
  FIELD(Ref<class Image>, ItemBG);
  FIELD(Ref<class Image>, ItemImage);
  FIELD(Ref<class Label>, Level);
  // Marks the piece that would improve its slot the most.
  FIELD(Ref<Object>, UpItem);
  FIELD(Ref<class Button>, InfoBtn);
  // Marks a piece that is picked for selling.
  FIELD(Ref<Object>, Selected);
  FIELD(Ref<class Skeleton>, OnEffect);

  Held<Equipment> equipment;

  void Initialize(Held<Equipment> piece, Ref<EquipmentFrame> owner);
  void OnCreate() override;

 private:
  void StopArrival();
  void PlayArrival();
  void OnTap();

  Ref<EquipmentFrame> frame;
};

// The pieces that are not worn.
class EquipmentItemView : public ListView {
  CONTENT(EquipmentItemView);

 public:
  std::vector<Held<Equipment>> equipmentList;

  void InitItemView(std::vector<Held<Equipment>> list, Ref<EquipmentFrame> frame);
  void UpdateElement(ListViewItem& item) override;

 private:
  Ref<EquipmentFrame> equipmentFrame;
};

}  // namespace kestrune
