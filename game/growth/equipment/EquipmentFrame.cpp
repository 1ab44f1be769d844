#include "game/growth/equipment/EquipmentFrame.h"

#include "engine/ui/Button.h"
#include "game/app/Pending.h"

namespace kestrune {

REGISTER(EquipmentFrame);

void EquipmentFrame::Initialize(Ref<HeroPopup>) {
  PENDING();
}

void EquipmentFrame::HidePopups() {
  PENDING();
}

void EquipmentFrame::UpdateEquipmentBoxButton() {
  PENDING();
}

void EquipmentFrame::SetInitialBoxAnim() {
  PENDING();
}

void EquipmentFrame::SetBoxAnim(bool) {
  PENDING();
}

void EquipmentFrame::SetHighGradeAnim(const EquipmentData&) {
  PENDING();
}

void EquipmentFrame::UpdateSellGold() {
  PENDING();
}

void EquipmentFrame::InitEquipmentItems(float) {
  PENDING();
}

void EquipmentFrame::AddGetCoin(double) {
  PENDING();
}

void EquipmentFrame::CheckEquipNotice() {
  PENDING();
}

void EquipmentFrame::CheckCreateNotice() {
  PENDING();
}

void EquipmentFrame::CheckSellNotice() {
  PENDING();
}

}  // namespace kestrune
