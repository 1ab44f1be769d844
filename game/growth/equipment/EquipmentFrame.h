#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

struct EquipmentData;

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
  Ref<class EquipmentCreateOptionPopup> CreateOptionPopup;
  std::vector<int> AddedEquipmentList;
  bool OnTutorial = false;
  void UpdateEquipmentBoxButton();
  void SetInitialBoxAnim();
  void SetBoxAnim(bool);
  void SetHighGradeAnim(const EquipmentData&);
  void UpdateSellGold();
  void InitEquipmentItems(float);
  void AddGetCoin(double);
  void CheckEquipNotice();
  void CheckCreateNotice();
  void CheckSellNotice();
};

}  // namespace kestrune
