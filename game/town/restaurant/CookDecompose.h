#pragma once

#include "game/growth/items/HammerPage.h"

namespace kestrune {

class CookContent;

// Turns dishes back into ingredients.
class CookDecompose : public HammerPage {
  CONTENT(CookDecompose);

 public:
  FIELD(Ref<class Label>, Total);

  void Initialize(Ref<CookContent> newContent);
  // Rolls the yield of one dish.
  static int GetDecomposedIngCount(int grade);

 private:
  std::vector<GridItem> HeldItems() const override;
  void ShowTotal(const std::vector<GridItem>& chosen) override;
  bool Take(const GridItem& item) override;
  std::vector<ItemData> Pay(const std::vector<GridItem>& taken) override;
  void Leave() override;

  Ref<CookContent> content;
};

}  // namespace kestrune
