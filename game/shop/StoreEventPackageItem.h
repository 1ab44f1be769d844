#pragma once

#include <vector>

#include "engine/scene/Event.h"
#include "game/shop/IAPItem.h"
#include "game/ui/UIEventListenerBinder.h"

namespace kestrune {

struct IAPData;

// Sells a chain of packages: always the first one that has not been bought, and the last one for ever.
class StoreEventPackageItem : public IAPItem {
  CONTENT(StoreEventPackageItem);

 public:
  FIELD(std::vector<Ref<class PackRewardItem>>, RewardItems);
  FIELD(Ref<class Button>, BuyBtn);
  FIELD(Ref<class Label>, Price);
  FIELD(Ref<class Label>, Name);
  FIELD(Ref<class Label>, Valuation);
  OPTIONAL_FIELD(Ref<class Button>, PackListButton);
  FIELD(Ref<class Image>, AssetImg);
  FIELD(Ref<Object>, Soldout);
  // When set, the card always sells IAP_ID instead of following the chain.
  FIELD(bool, FixIAPID);
  // The products of the chain, of which IAP_ID is the first.
  FIELD(std::vector<int>, IAPList);
  int UpdatedIAP_ID = 0;
  // Runs after the next purchase. Set it after Initialize.
  Action buyDoneEvent;

  void Initialize();
  void UpdateIAP_ID();
  static bool IsBoughtItem(int id);
  // For the list of a chain, which knows the order of buying.
  void ActivateSoldOut() { Soldout->Show(); }
  void SetButtonCanBuy();
  void SetButtonCantBuy();

 private:
  void Buy();

  bool canBuy = true;
  const IAPData* data = nullptr;
  void AddListeners();
  UIEventListenerBinder binder{[this] { AddListeners(); }};
};

}  // namespace kestrune
