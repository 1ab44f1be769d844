#pragma once

#include "game/growth/cards/CardInfo.h"

namespace kestrune {

// The popup of a skill card.
class SkillInfo : public CardInfo {
  CONTENT(SkillInfo);

 public:
  FIELD(Ref<class SkillInformation>, Facts);
  FIELD(Ref<class Label>, SkillAbility);

 private:
  Traits GetTraits() const override {
    return {.EquippedText = 100063, .UnequippedText = 100064, .NotOwnedText = 98005};
  }
  void ShowFacts(int id, int level) override;
};

}  // namespace kestrune
