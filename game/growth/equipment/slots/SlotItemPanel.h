#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The piece that is worn in a slot, with its name and grade, or the picture of the empty slot.
class SlotItemPanel : public Component {
  CONTENT(SlotItemPanel);

 public:
  FIELD(Ref<class Image>, EquipmentEmpty);
  FIELD(Ref<class Image>, EquipmentImage);
  FIELD(Ref<class Image>, EquipmentBG);
  FIELD(Ref<class Label>, EquipmentLevel);
  FIELD(Ref<class Label>, EquipmentName);
  FIELD(Ref<class Label>, EquipmentGrade);

  void Show(int slot);
};

}  // namespace kestrune
