#pragma once

#include "game/growth/cards/CardTab.h"

namespace kestrune {

class HeroPopup;

// The coworker tab of the hero window.
class CoworkerPopup : public CardTab {
  CONTENT(CoworkerPopup);

 public:
  // The strip of slots.
  FIELD(Ref<Object>, EquippedList);
  // Flips the slots' panels.
  FIELD(Ref<class Button>, InfoBtn);
  Ref<HeroPopup> Popup;

  void Initialize(Ref<HeroPopup> popup);
  CardCollection Cards() const override { return CardCollection(CardKind::Coworker); }
  void CheckTabNotice() override;

  void OnCreate() override;

 private:
  Traits GetTraits() const override { return {.TitleText = 6013, .TitleSeconds = 0.3f}; }
  float BonusPercent() const override;
  void OnSlotChanged(int slot, int formerId, int id) override;
  void GoToSummon() override;
};

}  // namespace kestrune
