#pragma once

#include "game/shop/coins/CoinShop.h"

namespace kestrune {

// Goods for arena coins, limited by the day.
class PVPStorePopup : public CoinShop {
  CONTENT(PVPStorePopup);

 public:
  // Raised after a purchase has been counted.
  Event<> OnPurchase;

 private:
  Purse GetPurse() const override;
  const ShopOfferData* Offer(int id) const override;
  void OnBought() override { OnPurchase(); }
};

}  // namespace kestrune
