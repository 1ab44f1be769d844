#pragma once

#include "engine/base/Setting.h"
#include "engine/scene/Component.h"

namespace kestrune {

class EquipmentFrame;

// The highest grade that is picked for selling.
inline constexpr Setting<int> EquipmentSellOption{"EquipmentSellOption"};

// Picks all pieces up to a grade.
class EquipmentSellOptionPopup : public Component {
  CONTENT(EquipmentSellOptionPopup);

 public:
  FIELD(Ref<class DropDown>, GradeOption);
  FIELD(Ref<class Button>, SetOptionBtn);
  FIELD(Ref<class Button>, CloseBtn);

  void Initialize(Ref<EquipmentFrame> equipmentFrame);
  void OnCreate() override;

 private:
  Ref<EquipmentFrame> frame;
};

}  // namespace kestrune
