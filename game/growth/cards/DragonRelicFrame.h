#pragma once

#include "game/growth/cards/CardTab.h"

namespace kestrune {

class DragonPopup;

// The relic tab of the dragon window.
class DragonRelicFrame : public CardTab {
  CONTENT(DragonRelicFrame);

 public:
  Ref<DragonPopup> Popup;

  void Initialize(Ref<DragonPopup> popup);
  CardCollection Cards() const override { return CardCollection(CardKind::Relic); }
  void CheckTabNotice() override;

 private:
  Traits GetTraits() const override {
    return {.TitleText = 38015, .TitleSeconds = 0.3f, .AnnouncesEquip = true, .ShowsMissingCards = false};
  }
  float BonusPercent() const override;
  void OnStatsChanged() override;
  void GoToSummon() override;
};

}  // namespace kestrune
