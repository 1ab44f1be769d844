#pragma once

#include "game/ui/SubPopup.h"

namespace kestrune {

class DragonSwordRuneFrame;

// What the cards of sword runes and fusion runes have in common.
class RuneCard : public SubPopup {
  CONTENT(RuneCard);

 public:
  FIELD(Ref<class Label>, Name);
  FIELD(Ref<class Label>, Descr);
  FIELD(Ref<class Label>, BonusStatText);
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Image>, BG);
  // Marks a rune that sits in a slot.
  FIELD(Ref<class WidgetGroup>, EquippedObj);
  FIELD(Ref<class Button>, UpgradeBtn);

  // Fills the card and shows it.
  void Initialize(Ref<DragonSwordRuneFrame> frame, int runeId, bool IsSlotRune);
  void OnCreate() override;

 protected:
  // False for a rune that the tables lack.
  virtual bool SetInfo() = 0;
  virtual void UpgradeRune() = 0;

  Ref<DragonSwordRuneFrame> popup;
  int swordRuneId = -1;
  bool isSlotRune = false;
};

// A sword rune: to be placed, taken out, or raised by a grade.
class SwordRuneInfoPopup : public RuneCard {
  CONTENT(SwordRuneInfoPopup);

 public:
  FIELD(Ref<class Label>, Grade);
  FIELD(Ref<class Button>, EquipBtn);
  FIELD(Ref<class Button>, UnEquipBtn);
  FIELD(Ref<class Label>, Price);
  FIELD(Ref<class Rect>, UpgradeText);
  FIELD(Ref<Object>, UpgradeNotice);
  FIELD(Ref<Object>, MessageObj);
  FIELD(Ref<class Label>, MessageText);

  void SetSlotIdx(int idx) { slotIdx = idx; }
  void OnCreate() override;
  void OnShow() override;

 private:
  bool SetInfo() override;
  void UpgradeRune() override;
  void UpdateButton();
  void Equip();
  void UnEquip();
  void ActivateRuneEquipMessage(int text, bool isEquip);

  int slotIdx = 0;
};

// A fusion rune. It never leaves its slot, so its only button leads to the altar.
class FusionRuneInfo : public RuneCard {
  CONTENT(FusionRuneInfo);

 public:
  FIELD(Ref<class Label>, Level);

 private:
  bool SetInfo() override;
  void UpgradeRune() override;
};

}  // namespace kestrune
