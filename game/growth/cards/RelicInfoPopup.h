#pragma once

#include "game/growth/cards/CardInfo.h"

namespace kestrune {

// The popup of an owned relic.
class RelicInfoPopup : public CardInfo {
  CONTENT(RelicInfoPopup);

 public:
  FIELD(Ref<class Label>, RelicLevel);
  FIELD(Ref<class Label>, RelicName);
  FIELD(Ref<class Label>, RelicGrade);
  FIELD(Ref<class Label>, RelicDescr);
  FIELD(Ref<class Label>, StatText);
  FIELD(Ref<class Label>, BonusStatText);
  FIELD(Ref<class Image>, RelicIcon);
  FIELD(Ref<class Image>, RelicBG);

 private:
  Traits GetTraits() const override { return {.EquippedText = 100069, .UnequippedText = 100070}; }
  void ShowFacts(int id, int level) override;
};

}  // namespace kestrune
