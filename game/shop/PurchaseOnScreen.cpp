#include "game/app/Root.h"
#include "game/rules/OnScreen.h"
#include "game/shop/InAppPurchase.h"

namespace kestrune {

Decimal OnScreen::PriceOf(std::string_view product) {
  const Decimal price = Root::Instance()->InApp->GetLocalPrice(std::string(product));
  return price == InAppPurchase::UnlistedPrice ? Decimal() : price;
}

void OnScreen::TellStoreOfFocus(bool hasFocus) {
  if (const auto purchases = Root::Instance()->InApp) purchases->OnApplicationFocus(hasFocus);
}

}  // namespace kestrune
