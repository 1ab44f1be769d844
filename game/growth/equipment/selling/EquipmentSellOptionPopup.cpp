#include "game/growth/equipment/selling/EquipmentSellOptionPopup.h"

#include "engine/ui/DropDown.h"
#include "game/growth/equipment/EquipmentFrame.h"
#include "game/growth/equipment/EquipmentRules.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(EquipmentSellOptionPopup);

void EquipmentSellOptionPopup::BindButtons() {
  for (int grade = 0; grade < EquipmentGradeCount; ++grade) GradeOption->Options.emplace_back(GradeName(grade));
  SetOptionBtn->OnClick.Add(this, [this] {
    EquipmentSellOption.Set(GradeOption->Value());
    object->Hide();
    frame->SellPicked();
  });
}

void EquipmentSellOptionPopup::Initialize(Ref<EquipmentFrame> equipmentFrame) {
  frame = equipmentFrame;
  Open();
  GradeOption->SetValueSilently(EquipmentSellOption.Get());
}

}  // namespace kestrune
