#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Decimal.h"
#include "engine/base/Tasks.h"
#include "engine/device/Service.h"

namespace kestrune {

struct StoreProduct {
  enum class Kind { Consumable, NonConsumable, Subscription };

  std::string id;
  Kind kind = Kind::Consumable;
  // Dollars here; the store answers with the price in the player's currency.
  Decimal price{};
  std::string priceText{}, currency{};  // the ISO code
  bool isAvailable = false;
  // For stand-ins; a real store has names of its own.
  std::string title{};

  // What a stand-in answers: everything can be bought, for the price in dollars.
  void OfferInDollars() {
    priceText = "$" + price.ToText();
    currency = "USD";
    isAvailable = true;
  }
};

struct StorePurchase {
  std::string transaction, product;
  // What the program gave along when it started the purchase.
  std::string record;
};

// Purchases for real money. Every callback runs on the main thread.
class Store : public Service<Store> {
 public:
  // A paid purchase stays pending until it is confirmed; the store brings it again with the next start.
  std::function<void(const StorePurchase& purchase)> OnPurchase;
  std::function<void(const std::string& product, const std::string& reason)> OnFailure;

  // Works in the background. To be called before the store is used.
  virtual void StartGamingServices(const std::string& /*environment*/) {}
  // Registers the products; the task brings those that the store knows.
  virtual Task<std::vector<StoreProduct>> Start(std::vector<StoreProduct> products) = 0;
  // The record goes to the game's server with the payment.
  virtual void Buy(std::string product, std::string record) = 0;
  virtual void Confirm(const StorePurchase& purchase) = 0;
  // Brings what is still pending once more.
  virtual Task<> Restore() = 0;

  static std::unique_ptr<Store> MakeStandIn();
};

}  // namespace kestrune
