#pragma once

#include "game/shop/coins/CoinShop.h"

namespace kestrune {

// What guild coins buy. The guild's level opens the offers.
class GuildStorePopup : public CoinShop {
  CONTENT(GuildStorePopup);

 public:
  void Initialize(Ref<ContentUI> content);

 private:
  Purse GetPurse() const override;
  const ShopOfferData* Offer(int id) const override;
  std::string LockText(const ShopOfferData& offer) const override;
  bool MayBuy(const ShopOfferData& offer) override;
  void Grant(const ShopOfferData& offer) override;
  void OnBought() override;
  void Close() override;
};

}  // namespace kestrune
