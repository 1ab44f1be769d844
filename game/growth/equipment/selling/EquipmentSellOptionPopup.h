#pragma once

#include "engine/base/Setting.h"
#include "game/ui/SubPopup.h"

namespace kestrune {

class EquipmentFrame;

// The highest grade that is picked for selling.
inline constexpr Setting<int> EquipmentSellOption{"EquipmentSellOption"};

// Picks all pieces up to a grade.
class EquipmentSellOptionPopup : public SubPopup {
  CONTENT(EquipmentSellOptionPopup);

 public:
  FIELD(Ref<class DropDown>, GradeOption);
  FIELD(Ref<class Button>, SetOptionBtn);

  // Opens the popup.
  void Initialize(Ref<EquipmentFrame> equipmentFrame);

 private:
  void BindButtons() override;

  Ref<EquipmentFrame> frame;
};

}  // namespace kestrune
