#pragma once

#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"
#include "game/ui/IBackButtonPopup.h"

namespace kestrune {

class CardTab;

// The popup of one card in a card tab: its experience, and the buttons that equip and upgrade it.
class CardInfo : public Component, public IBackButtonPopup {
  CONTENT(CardInfo);

 public:
  FIELD(Ref<class Label>, GaugeText);
  FIELD(Ref<class Image>, Gauge);
  FIELD(Ref<class Button>, EquipBtn);
  FIELD(Ref<class Button>, UnEquipBtn);
  FIELD(Ref<class Button>, UpgradeBtn);
  FIELD(Ref<class Button>, CloseBtn);
  FIELD(Ref<Object>, UpgradeNotice);
  FIELD(Ref<Object>, MessageObj);
  FIELD(Ref<class Label>, MessageText);
  // The stamp on an equipped card.
  FIELD(Ref<class WidgetGroup>, EquippedObj);

  void Initialize(Ref<CardTab> tab, int id);
  void Close();

  void OnBackButtonPressed() override;
  void OnCreate() override;

 protected:
  struct Traits {
    int EquippedText, UnequippedText, NotOwnedText = 0;
    // The scale at which the stamp appears; from there it grows or shrinks to 1.
    float StampScale = 2;
  };
  virtual Traits GetTraits() const = 0;
  // Fills in the part of the popup that differs between the kinds of cards.
  virtual void ShowFacts(int id, int level) = 0;

 private:
  void SetInfo();
  void UpdateButton();
  // Tells the player when the card is not owned.
  bool CheckOwned() const;
  void Equip();
  void UnEquip();
  void Upgrade();
  void ActivateEquipMessage(int text, bool isEquip);

  Ref<CardTab> frame;
  int cardId = -1;
  Tween msgSec;
};

}  // namespace kestrune
