#pragma once

#include "game/ui/SubPopup.h"

namespace kestrune {

// A costume with its bonuses, and the button that puts it on.
class CustomEquipPopup : public SubPopup {
  CONTENT(CustomEquipPopup);

 public:
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Label>, Name);
  FIELD(Ref<class Label>, Price);
  FIELD(Ref<class Label>, ATK);
  FIELD(Ref<class Label>, HP);
  FIELD(Ref<class Label>, DEF);
  FIELD(Ref<class Button>, EquipBtn);

  // Without an action the costume is on already, and there is no button.
  void Initialize(int id, Action equip);

 private:
  void BindButtons() override;

  Action equipAction;
};

}  // namespace kestrune
