#pragma once

#include "game/gacha/boxes/BoxStoreItem.h"

namespace kestrune {

// A rune box in the shop.
class RuneGachaStoreItem : public BoxStoreItem {
  CONTENT(RuneGachaStoreItem);

  void ShowPrices() override;
};

}  // namespace kestrune
