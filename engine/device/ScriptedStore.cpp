/*
 * Acts out a store in memory: a successful purchase enters Pending, is announced through OnPaid
 * and then OnPurchase, and stays until Confirm removes it. Script times the answers, and what the
 * game hears runs on the main thread.
 */
#include "engine/device/ScriptedStore.h"

namespace kestrune {

Task<std::vector<StoreProduct>> ScriptedStore::Start(std::vector<StoreProduct> products) {
  for (StoreProduct& product : products) product.OfferInDollars();
  const auto started = Answer<std::vector<StoreProduct>>(std::move(products));
  // Comes after the products' answer, so late answers bring the products before the pending
  // purchases.
  Restore();
  return started;
}

void ScriptedStore::Buy(std::string product, std::string record) {
  Answer([this, outcome = NextOutcome, product = std::move(product), record = std::move(record)] {
    if (outcome == Outcome::Success) {
      Pending.push_back({"stand-in " + std::to_string(++purchases), product, record});
      if (OnPaid) OnPaid(Pending.back());
      return Deliver(Pending.back());
    }
    Tasks::RunOnMainThread([self = Ref<ScriptedStore>(this), outcome, product] {
      if (self && self->OnFailure) self->OnFailure(product, outcome == Outcome::Cancel ? "cancelled" : "failed");
    });
  });
}

void ScriptedStore::Confirm(const StorePurchase& purchase) {
  std::erase_if(Pending, [&](const StorePurchase& other) { return other.transaction == purchase.transaction; });
}

Task<> ScriptedStore::Restore() {
  for (const StorePurchase& purchase : Pending) Answer([this, purchase] { Deliver(purchase); });
  return Answer();
}

void ScriptedStore::Deliver(StorePurchase purchase) {
  // Service::Use can replace the store before this runs, hence the check of self.
  Tasks::RunOnMainThread([self = Ref<ScriptedStore>(this), purchase = std::move(purchase)] {
    if (self && self->OnPurchase) self->OnPurchase(purchase);
  });
}

}  // namespace kestrune
