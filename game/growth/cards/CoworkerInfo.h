#pragma once

#include "game/growth/cards/CardInfo.h"

namespace kestrune {

// The popup of a coworker card.
class CoworkerInfo : public CardInfo {
  CONTENT(CoworkerInfo);

 public:
  FIELD(Ref<class CoworkerInformation>, Facts);

 private:
  Traits GetTraits() const override {
    return {.EquippedText = 100065, .UnequippedText = 100066, .NotOwnedText = 98006, .StampScale = 0};
  }
  void ShowFacts(int id, int level) override;
};

}  // namespace kestrune
