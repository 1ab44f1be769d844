#pragma once

#include "game/gacha/boxes/BoxStoreItem.h"

namespace kestrune {

// A jewel box in the shop. Its prices show the keys that the player holds.
class JewelGachaStoreItem : public BoxStoreItem {
  CONTENT(JewelGachaStoreItem);

 public:
  FIELD(Ref<class Image>, OneBtnIcon);
  FIELD(Ref<class Image>, TenBtnIcon);

 private:
  void ShowPrices() override;
};

}  // namespace kestrune
