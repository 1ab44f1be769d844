#pragma once

#include <vector>

#include "game/ui/SubPopup.h"

namespace kestrune {

// The chances of the cards' grades, level by level.
class TempleProbabilityPopup : public SubPopup {
  CONTENT(TempleProbabilityPopup);

 public:
  FIELD(Ref<class Button>, PrevBtn);
  FIELD(Ref<class Button>, NextBtn);
  FIELD(Ref<class Label>, Level);
  FIELD(std::vector<Ref<class GachaProbabilityItem>>, Items);

  // Opens it at the temple's level.
  void Initialize();

 private:
  void BindButtons() override;
  void UpdateGachaProbability(int level);

  int currLevel = 1;
};

}  // namespace kestrune
