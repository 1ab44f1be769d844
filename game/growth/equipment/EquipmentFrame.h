#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

class HeroPopup;

// The equipment tab of the hero window.
class EquipmentFrame : public Component {
  CONTENT(EquipmentFrame);

 public:
  OPTIONAL_FIELD(Ref<class Button>, LevelUpBtn);
  OPTIONAL_FIELD(Ref<class Button>, AccelerateBtn);
  OPTIONAL_FIELD(Ref<class Button>, CreateAutoBtn);

  bool IsSlotUpgradeTutorial = false;

  void Initialize(Ref<HeroPopup> popup);
  // Hides SlotInfoPopup, BoxInfoPopup and CreateOptionPopup.
  void HidePopups();
};

}  // namespace kestrune
