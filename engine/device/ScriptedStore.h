#pragma once

#include <algorithm>

#include "engine/device/Script.h"
#include "engine/device/Store.h"

namespace kestrune {

// Sells everything for money that nobody has to pay.
class ScriptedStore : public Store, public Script {
 public:
  // Tells the game's server of a payment, as a store does by itself.
  std::function<void(const StorePurchase& purchase)> OnPaid;
  // Paid and not yet confirmed.
  std::vector<StorePurchase> Pending;

  Task<std::vector<StoreProduct>> Start(std::vector<StoreProduct> products) override;
  void Buy(std::string product, std::string record) override;
  void Confirm(const StorePurchase& purchase) override;
  Task<> Restore() override;

 private:
  void Deliver(StorePurchase purchase);

  int purchases = 0;
};

}  // namespace kestrune
