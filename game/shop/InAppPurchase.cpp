#include "game/shop/InAppPurchase.h"

#include "engine/base/Settings.h"
#include "engine/device/Attribution.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/app/services/AnalyticsManager.h"
#include "game/data/GameData.h"
#include "game/data/records/IAPData.h"
#include "game/hud/HUD.h"
#include "game/net/HttpRequest.h"
#include "game/rules/SavedList.h"
#include "game/ui/Messages.h"
#include "game/ui/UIPopupWindow.h"

namespace kestrune {

REGISTER(InAppPurchase);

namespace {

using Topic = UserData::DataType;

constexpr int CannotBuyText = 100150, OpenMailText = 100951;
constexpr int FirstBuyCharacter = 53, LastFirstBuyDragon = 56;
constexpr const char* StoreName = "google";

const IAPData* RowOf(std::string_view productId) {
  for (const IAPData& row : Root::Instance()->GameData->TableDataDic<IAPData>())
    if (row.Google_PID == productId || row.Apple_PID == productId) return &row;
  return nullptr;
}

// False when an earlier run has saved this purchase and ended before the store heard of it. The device notes each
// product's last transaction and the count after it: a saved count that is as high includes that purchase.
bool NoteAsNew(const StorePurchase& purchase, const IAPData& row) {
  const std::string transactionKey = "Transaction " + purchase.product, countKey = "Count " + purchase.product;
  const int count = InAppPurchase::BoughtCount(row.ID);
  if (Settings::GetText(transactionKey) == purchase.transaction && count >= Settings::GetInt(countKey)) return false;
  Settings::SetText(transactionKey, purchase.transaction);
  Settings::SetInt(countKey, count + 1);
  Settings::Flush();
  return true;
}

// A purchase stays pending at the store until its count is safe, so that a crash cannot lose it.
void SaveAndConfirm(const StorePurchase& purchase) {
  const Root& root = *Root::Instance();
  if (root.serverData) {
    root.SaveManger->SaveAsset(false);
    return root.SaveManger->SaveDatas(false, [purchase] { Store::Get().Confirm(purchase); });
  }
  root.SaveManger->Save();
  Store::Get().Confirm(purchase);
}

}  // namespace

void InAppPurchase::InitializePurchasing() {
  // The game has started anew: nobody waits for the purchase that ran before.
  iapData = nullptr;
  purchased = {};
  awaited.clear();
  restored.clear();
  if (IsInitialized()) return;

  std::vector<StoreProduct> products;
  for (const IAPData& row : Root::Instance()->GameData->TableDataDic<IAPData>())
    products.push_back({.id = std::string(row.Google_PID),
                        .kind = StoreProduct::Kind(std::clamp(row.ProductType, 0, 2)),
                        .price = Decimal(row.Price) * *Decimal::Parse("0.01"),
                        .title = Localized(row.NameKey)});

  const Ref<InAppPurchase> self = this;
  Store& store = Store::Get();
  store.OnPurchase = [self](const StorePurchase& purchase) {
    if (self) self->ProcessPurchase(purchase);
  };
  store.OnFailure = [self](const std::string& productId, const std::string& reason) {
    if (self) self->OnPurchaseFailed(productId, reason);
  };
  const auto start = store.Start(std::move(products));
  // Not on the next frame: pending purchases follow at once, and need the prices.
  start.Then([self, start] {
    if (start.HasFailed()) return Log::Warning("The store did not start: {}", start.ErrorText());
    if (self) self->OnInitialized(start.Result());
  });
}

void InAppPurchase::OnInitialized(std::vector<StoreProduct> products) {
  if (!products.empty()) currencyCode = products.front().currency;
  catalogue = std::move(products);
}

const StoreProduct* InAppPurchase::FindProduct(std::string_view productId) const {
  if (!catalogue) return nullptr;
  const auto found = std::ranges::find(*catalogue, productId, &StoreProduct::id);
  return found == catalogue->end() ? nullptr : &*found;
}

Decimal InAppPurchase::GetLocalPrice(std::string_view productId) const {
  const StoreProduct* product = FindProduct(productId);
  return product ? product->price : UnlistedPrice;
}

std::string InAppPurchase::GetLocalizePrice(std::string_view productId) const {
  const StoreProduct* product = FindProduct(productId);
  return product ? product->priceText : "";
}

std::string InAppPurchase::GetCurrencyCode(std::string_view productId) const {
  const StoreProduct* product = FindProduct(productId);
  return product ? product->currency : "";
}

std::string InAppPurchase::PriceTextOf(int id) const {
  const auto* row = Root::Instance()->GameData->GetTableDataByID<IAPData>(id);
  return row ? GetLocalizePrice(row->Google_PID) : "";
}

bool InAppPurchase::IsAwaited(int asset) const {
  return awaited.contains(asset) || Root::Instance()->IsIAPAssetInMail(asset);
}

std::vector<int>* InAppPurchase::CountsOf(int type) {
  UserData& user = *Root::Instance()->UserData;
  switch (type) {
    case 1: return &user.DailyPackBuyCount;
    case 2: return &user.WeeklyPackBuyCount;
    case 3: return &user.MonthlyPackBuyCount;
    case 5: return &user.ConPackBuyCount;
    default: return type > 100 && type <= 200 ? &user.ConsumePackBuyCount : nullptr;
  }
}

int InAppPurchase::BoughtCount(int id) {
  const std::map<int, int>& bought = Root::Instance()->UserData->IAPBuyCountDic;
  const auto count = bought.find(id);
  return count == bought.end() ? 0 : count->second;
}

Json InAppPurchase::Describe(const IAPData& product) const {
  return Json::MakeObject({{"product_name", std::string(Root::Instance()->GameData->GetEnText(product.NameKey))},
                           {"price_currency", GetCurrencyCode(product.Google_PID)},
                           {"price", GetLocalPrice(product.Google_PID).ToDouble()}});
}

void InAppPurchase::Order(const IAPData& product, Action buyDone) {
  Root::Instance()->TD->TrackEvent("init_order", Describe(product));
  BuyProductID(product, {this, [this, row = &product, buyDone]() mutable {
                           const Root& root = *Root::Instance();
                           Json payment = Describe(*row);
                           payment.Set("order_id", std::string(row->Google_PID));
                           payment.Set("is_first", !root.UserData->IAPBuyCountDic.contains(row->ID));
                           root.TD->TrackEvent("in_app_pay", payment);
                           buyDone.Run();
                         }});
}

void InAppPurchase::BuyProductID(const IAPData& product, Action buyDone) {
  if (iapData) return;
  if (!IsInitialized()) return Inform(Localized(CannotBuyText));
  const Root& root = *Root::Instance();
  iapData = &product;
  purchased = std::move(buyDone);
  root.HUD->ActivateLoading(true, 0.5f);
  root.HttpRequest->CheckBeforePurchase(
      [self = Ref<InAppPurchase>(this)](bool ok, std::string uniqueId, std::string purchaseToken) {
        if (self && self->iapData) self->OnRecordOpened(ok, std::move(uniqueId), std::move(purchaseToken));
      },
      StoreName, std::string(product.ProductIdx), std::string(product.Google_PID));
}

void InAppPurchase::OnRecordOpened(bool ok, std::string uniqueId, std::string purchaseToken) {
  const StoreProduct* product = FindProduct(iapData->Google_PID);
  if (!ok || !product || !product->isAvailable) {
    EndPurchase();
    return Inform(Localized(CannotBuyText));
  }
  UniqueID = std::move(uniqueId);
  PurchaseToken = std::move(purchaseToken);
  Store::Get().Buy(product->id, PurchaseToken);
}

Action InAppPurchase::EndPurchase() {
  iapData = nullptr;
  ShowLoading(false);
  return std::exchange(purchased, {});
}

void InAppPurchase::ProcessPurchase(const StorePurchase& purchase) {
  const Root& root = *Root::Instance();
  // A state that will not be saved must not take the purchase: it stays pending for the next start.
  if (root.HttpRequest->OverLappedLogin || !root.UserData->DataInit) return;
  const IAPData* row = RowOf(purchase.product);
  if (!countedTransactions.insert(purchase.transaction).second || (row && !NoteAsNew(purchase, *row)))
    return SaveAndConfirm(purchase);

  UpdateBoughtData(row);
  OnCount();
  if (row) awaited.insert(row->ItemList.begin(), row->ItemList.end());
  if (!root.HUD->InitialPopupLoad) return restored.push_back(purchase);
  Announce(purchase.product);
  if (iapData && (iapData->Google_PID == purchase.product || iapData->Apple_PID == purchase.product))
    EndPurchase().Run();
  Settle(purchase);
}

void InAppPurchase::SettleRestored() {
  PurchaseRestored |= !restored.empty();
  for (const StorePurchase& purchase : std::exchange(restored, {})) Settle(purchase);
}

void InAppPurchase::Settle(const StorePurchase& purchase) const {
  if (const StoreProduct* product = FindProduct(purchase.product)) AddTotalSpendPoint(product->price);
  SaveAndConfirm(purchase);
}

void InAppPurchase::Announce(const std::string& productId) const {
  if (const StoreProduct* product = FindProduct(productId)) {
    SocialAnalytics::Get().ReportPurchase(productId, float(product->price.ToDouble()), currencyCode);
    Attribution::Get().ReportPurchase(productId, float(product->price.ToDouble()), currencyCode);
  }
  UIPopupWindow& dialog = *Root::Instance()->HUD->UIPopupWindow;
  dialog.object->Show();
  dialog.ShowTwoButtonMsgPop([] { Root::Instance()->HUD->ActivateMailPopup(); },
                             [] {
                               const Root& root = *Root::Instance();
                               root.HUD->UIPopupWindow->object->Hide();
                               root.HttpRequest->RefreshMail([] { Root::Instance()->HUD->CheckMailNotice(); }, true);
                             },
                             Localized(Texts::GoodsInTheMail) + "\n" + Localized(OpenMailText));
}

void InAppPurchase::UpdateBoughtData(const IAPData* row) {
  if (!row) return Log::Error("IAPData is null");
  UserData& user = *Root::Instance()->UserData;
  SaveManager::SetDictionaryValue(user.IAPBuyCountDic, row->ID, user.IAPBuyCountDic[row->ID] + 1, Topic::Store);
  if (row->ID == FirstBuyCharacter)
    SaveManager::SetValue(user.Time_FirstBuyChar, "0", Topic::Time);
  else if (row->ID < FirstBuyCharacter || row->ID > LastFirstBuyDragon)
    SaveManager::SetValue(user.Time_FirstBuySlot, "0", Topic::Time);
  if (std::vector<int>* counts = CountsOf(row->Type))
    WriteAt(*counts, row->IdxByType, ReadAt(*counts, row->IdxByType) + 1, Topic::Store);
}

void InAppPurchase::AddTotalSpendPoint(Decimal localPrice) {
  const Root& root = *Root::Instance();
  if (!root.CanAttendTotalSpend()) return;
  SaveManager::SetEncrypted(root.UserData->TotalSpendPrice, root.UserData->TotalSpendPrice + localPrice,
                            Topic::UserInfo);
  root.HUD->CheckTotalSpendNotice();
}

void InAppPurchase::OnPurchaseFailed(const std::string& productId, const std::string& reason) {
  const Root& root = *Root::Instance();
  const IAPData* row = RowOf(productId);
  if (row && row == iapData) EndPurchase();
  Log::Warning("The purchase of {} failed: {}", productId, reason);
  root.TD->TrackEvent(
      "payment_fail",
      Json::MakeObject({{"fail_reason", reason},
                        {"price", GetLocalPrice(productId).ToDouble()},
                        {"product_name", std::string(root.GameData->GetEnText(row ? row->NameKey : 0))}}));
}

void InAppPurchase::RestorePurchases() {
  if (IsInitialized()) Store::Get().Restore();
}

void InAppPurchase::OnApplicationFocus(bool hasFocus) {
  if (!hasFocus) RestorePurchases();
}

}  // namespace kestrune
