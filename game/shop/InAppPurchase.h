#pragma once

#include <optional>
#include <set>
#include <string>
#include <vector>

#include "engine/base/Decimal.h"
#include "engine/device/Store.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace kestrune {

struct IAPData;

// Purchases for real money. The goods come from the server as mail; the client only counts what was bought.
class InAppPurchase : public Component {
  CONTENT(InAppPurchase);

 public:
  // Earlier purchases were delivered again while the game started, and the player does not know it yet.
  bool PurchaseRestored = false;
  // That of the store's first product.
  std::string currencyCode;
  // Of the record that the server has opened for the present purchase.
  std::string UniqueID, PurchaseToken;
  // The counts of what was bought have changed.
  Event<> OnCount;

  // Registers every product with the store.
  void InitializePurchasing();
  bool IsInitialized() const { return catalogue.has_value(); }

  // --- Prices. For a product that the store does not list the texts are empty and the number is UnlistedPrice.
  static constexpr int UnlistedPrice = 7777777;
  Decimal GetLocalPrice(std::string_view productId) const;
  std::string GetLocalizePrice(std::string_view productId) const;
  std::string GetCurrencyCode(std::string_view productId) const;
  // The localised price of the product in row `id` of the table.
  std::string PriceTextOf(int id) const;

  // `buyDone` runs once the purchase has been paid and counted, and never after a failure. It must not grant the goods.
  // Tells the player when the store cannot be reached, and does nothing while another purchase runs.
  void BuyProductID(const IAPData& product, Action buyDone);
  // The same with the order and the payment reported to analytics, as every selling screen does.
  void Order(const IAPData& product, Action buyDone);

  // Confirms the purchases that were delivered while the game started, and counts them for the spending event. To be
  // called once it is known which event runs.
  void SettleRestored();

  // The asset has been paid for and not been claimed yet, even if the mailbox does not show it so far.
  bool IsAwaited(int asset) const;
  void NoteArrival(int asset) { awaited.erase(asset); }
  static int BoughtCount(int id);
  // The counts against which packages of that type are limited; null for those without.
  static std::vector<int>* CountsOf(int type);

  static void UpdateBoughtData(const IAPData* row);
  static void AddTotalSpendPoint(Decimal localPrice);

  // Has the store deliver again what was paid but never confirmed.
  void RestorePurchases();
  void OnApplicationFocus(bool hasFocus);

 private:
  const StoreProduct* FindProduct(std::string_view productId) const;
  Json Describe(const IAPData& product) const;
  void OnInitialized(std::vector<StoreProduct> products);
  void OnRecordOpened(bool ok, std::string uniqueId, std::string purchaseToken);
  void ProcessPurchase(const StorePurchase& purchase);
  void Settle(const StorePurchase& purchase) const;
  void Announce(const std::string& productId) const;
  void OnPurchaseFailed(const std::string& productId, const std::string& reason);
  Action EndPurchase();

  std::optional<std::vector<StoreProduct>> catalogue;
  // The purchase that runs, and its action.
  const IAPData* iapData = nullptr;
  Action purchased;
  // The store may deliver a purchase again before it has been confirmed.
  std::set<std::string> countedTransactions;
  std::set<int> awaited;
  std::vector<StorePurchase> restored;
};

}  // namespace kestrune
