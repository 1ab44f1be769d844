#pragma once

#include <string_view>

#include "engine/scene/Component.h"
#include "game/data/records/ShopOfferData.h"

namespace kestrune {

// One offer of a coin shop.
class CoinShopItem : public Component {
  CONTENT(CoinShopItem);

 public:
  FIELD(Ref<class Button>, BuyBtn);
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Image>, CoinIcon);
  FIELD(Ref<class Label>, Price);
  FIELD(Ref<class Label>, Title);
  FIELD(Ref<class Label>, Count);
  FIELD(Ref<class Label>, Remained);
  FIELD(Ref<Object>, SoldOut);
  FIELD(Ref<Object>, Locked);
  FIELD(Ref<class Label>, LockText);
  FIELD(Ref<class ShowItemInfoButton>, ShowItemInfoButton);
  const ShopOfferData* storeData = nullptr;

  // The offer is locked unless `lockText` is empty.
  void Initialize(const ShopOfferData& offer, std::string_view lockText);
  void ChangeCoin(int coin);
  void UpdateRemainedCount(int left, int coin);
};

}  // namespace kestrune
