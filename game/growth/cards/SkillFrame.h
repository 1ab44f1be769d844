#pragma once

#include "game/growth/cards/CardTab.h"

namespace kestrune {

class HeroPopup;

// The skill tab of the hero window.
class SkillFrame : public CardTab {
  CONTENT(SkillFrame);

 public:
  Ref<HeroPopup> Popup;

  void Initialize(Ref<HeroPopup> popup);
  CardCollection Cards() const override { return CardCollection(CardKind::Skill); }
  void CheckTabNotice() override;

 private:
  Traits GetTraits() const override { return {.TitleText = 6014, .TitleSeconds = 0.2f}; }
  float BonusPercent() const override;
  void OnSlotChanged(int slot, int formerId, int id) override;
  void GoToSummon() override;
};

}  // namespace kestrune
