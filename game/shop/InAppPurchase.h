#pragma once

#include <string>

#include "engine/base/Decimal.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace kestrune {

// Purchases for real money.
class InAppPurchase : public Component {
  CONTENT(InAppPurchase);

 public:
  // Earlier purchases were delivered again in this run.
  bool PurchaseRestored = false;

  void InitializePurchasing();
  // 0 while the store has not answered, and this for a product that it does not list.
  static constexpr int UnlistedPrice = 7777777;
  Decimal GetLocalPrice(std::string productId);
  // The same as players read it; empty while the store has not answered.
  std::string GetLocalizePrice(std::string productId);
  void BuyProductID(const struct IAPData& product, Action done);
};

}  // namespace kestrune
