#pragma once

#include "game/shop/coins/CoinShop.h"

namespace kestrune {

// Sells for tower coins. Its limits are never reset.
class TowerStorePopup : public CoinShop {
  CONTENT(TowerStorePopup);

 private:
  Purse GetPurse() const override;
  const ShopOfferData* Offer(int id) const override;
  void OnBought() override;
};

}  // namespace kestrune
