#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

class DragonPopup;

// The rune tab of the dragon window: six slots and the reserve.
class DragonSwordRuneFrame : public Component {
  CONTENT(DragonSwordRuneFrame);

 public:
  FIELD(Ref<Object>, Title);
  FIELD(Ref<class Label>, TitleText);
  FIELD(Ref<class Label>, BonusHeroStat);
  FIELD(std::vector<Ref<class Button>>, Category);
  FIELD(std::vector<Ref<class DragonSwordRuneSlot>>, SwordRuneSlots);
  FIELD(Ref<class ItemGrid>, SwordRuneView);
  FIELD(Ref<class SwordRuneInfoPopup>, SwordRuneInfoPopup);
  FIELD(Ref<class FusionRuneInfo>, FusionRuneInfoPopup);
  FIELD(Ref<class Button>, EquipAllBtn);
  FIELD(Ref<Object>, EquipAllNotice);
  FIELD(Ref<class Button>, DecomposeBtn);
  FIELD(Ref<class Button>, SwordRuneShopBtn);
  FIELD(Ref<class Button>, FusionBtn);
  FIELD(Ref<Object>, FusionBtnLocked);
  FIELD(Ref<Object>, FusionBtnUnlocked);

  Ref<DragonPopup> Popup;

  void Initialize(Ref<DragonPopup> popup);
  void SetSlot();
  // The list is the same for every category.
  void ShowRuneItems(int category);
  // After runes have moved or changed: slots, list, bonus, dots and the power on the sword panel.
  void RefreshSwordRuneItems();
  // Tells the slot; -1 when none is free or the rune is not held.
  int EquipSwordRune(int swordRuneId);
  // Empties the first slot that holds such a rune.
  void UnequipSwordRune(int swordRuneId);
  void CheckEquipAllNotice();
  void CheckFusionRuneLocked();
  void SetBonusHeroStat();
  void ShowSwordRuneInfo(int runeId, bool isSlotRune);
  void ShowFusionRuneInfo(int runeId, bool isSlotRune);

  void OnCreate() override;

 private:
  void EquipAll();
  void OpenFusion();
  void GoToStore();

  int selectedCategory = 0;
};

}  // namespace kestrune
