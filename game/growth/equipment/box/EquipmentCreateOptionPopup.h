#pragma once

#include "game/ui/SubPopup.h"

namespace kestrune {

struct BoxOptions;
class EquipmentFrame;

// Starts the automatic opening of boxes: how many at a time, and the lowest grade that is kept.
class EquipmentCreateOptionPopup : public SubPopup {
  CONTENT(EquipmentCreateOptionPopup);

 public:
  FIELD(Ref<class DropDown>, GradeOption);
  FIELD(Ref<class DropDown>, CountOption);
  FIELD(Ref<class Button>, StartBtn);
  // Lit for a new count, and for a new grade.
  FIELD(Ref<Object>, Dot);
  FIELD(Ref<Object>, Dot2);

  void Initialize(Ref<EquipmentFrame> equipmentBoxPopup);
  void CheckGradeDot();
  void CheckCountDot();
  // New options count as seen once their list has been opened and closed.
  void CheckCountOpen();
  void CheckGradeOpen();

  void OnCreate() override;
  void OnFrame() override;

 private:
  void Watch(const DropDown& list, bool& wasOpen, Object& dot, const BoxOptions& options);
  void Start();

  Ref<EquipmentFrame> popup;
  bool isCountDropdownOpen = false, isGradeDropdownOpen = false;
};

}  // namespace kestrune
