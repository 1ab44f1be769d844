#include "game/shop/InAppPurchase.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(InAppPurchase);

void InAppPurchase::InitializePurchasing() {
  PENDING();
}
Decimal InAppPurchase::GetLocalPrice(std::string) {
  PENDING();
  return {};
}
std::string InAppPurchase::GetLocalizePrice(std::string) {
  PENDING();
  return {};
}
void InAppPurchase::BuyProductID(const IAPData&, Action done) {
  PENDING();
  done.Run();
}

}  // namespace kestrune
