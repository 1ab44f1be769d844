#pragma once

#include <vector>

#include "game/ui/SubPopup.h"

namespace kestrune {

// Chooses and pays the seed for an empty plot.
class SeedPopup : public SubPopup {
  CONTENT(SeedPopup);

 public:
  FIELD(std::vector<Ref<class Button>>, SeedBtns);
  FIELD(Ref<class Label>, BaseSeed);
  FIELD(Ref<class Label>, MidSeed);
  FIELD(Ref<class Label>, HighSeed);
  FIELD(Ref<Object>, Selected);
  FIELD(Ref<class Button>, UseBtn);

  // Opens it.
  void Initialize(Ref<class FarmField> plot);

 private:
  void BindButtons() override;
  void ShowCounts();
  void Select(int seed);
  void Use();

  Ref<FarmField> field;
  int selectedIdx = 0;
};

}  // namespace kestrune
