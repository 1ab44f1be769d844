#pragma once

#include "game/growth/items/HammerPage.h"

namespace kestrune {

class DragonPopup;

// Breaks sword runes of the reserve into dragon tears.
class SwordRuneDecompose : public HammerPage {
  CONTENT(SwordRuneDecompose);

 public:
  FIELD(Ref<class Label>, DecomposeTear);

  void Initialize(Ref<DragonPopup> dragonPopup);

 private:
  std::vector<GridItem> HeldItems() const override;
  void ShowTotal(const std::vector<GridItem>& chosen) override;
  bool Take(const GridItem& item) override;
  std::vector<ItemData> Pay(const std::vector<GridItem>& taken) override;
  void Leave() override;

  Ref<DragonPopup> popup;
};

}  // namespace kestrune
