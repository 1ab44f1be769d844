#pragma once

#include "game/growth/items/HammerPage.h"

namespace kestrune {

class JewelInventory;

// Breaks jewels into the rubies that raise equipment slots.
class JewelDecompose : public HammerPage {
  CONTENT(JewelDecompose);

 public:
  FIELD(Ref<class Label>, DecomposeDia);

  void Initialize(Ref<JewelInventory> jewelInventory);

 private:
  std::vector<GridItem> HeldItems() const override;
  void ShowTotal(const std::vector<GridItem>& chosen) override;
  bool Take(const GridItem& item) override;
  std::vector<ItemData> Pay(const std::vector<GridItem>& taken) override;
  void Leave() override;

  Ref<JewelInventory> inventory;
};

}  // namespace kestrune
