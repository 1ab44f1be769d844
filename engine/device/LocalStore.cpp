#include "engine/device/LocalStore.h"

#include <algorithm>

#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Random.h"
#include "engine/device/StandInSheet.h"
#include "engine/net/CurlTransport.h"

namespace kestrune {

namespace {

constexpr int NoticeAttempts = 3, UnknownRecord = 404;
constexpr double NoticeSeconds = 5;

Files::Path PendingFile() {
  return Files::DataFolder() / "PendingPurchases.json";
}

// For a thread in the background.
HttpReply SendNotice(const HttpCall& call) {
  CurlTransport transport;
  HttpReply reply;
  for (int i = 0; i < NoticeAttempts && !reply.IsSuccess() && reply.status != UnknownRecord; ++i)
    reply = transport.SendAndWait(call);
  return reply;
}

}  // namespace

LocalStore::LocalStore(std::string noticeAddress) : noticeAddress(std::move(noticeAddress)) {
  const Json file = Json::Parse(Files::ReadText(PendingFile()).value_or("[]")).value_or(Json());
  for (const Json& entry : file.Items())
    pending.push_back({entry["transaction"].AsText(), entry["product"].AsText(), entry["record"].AsText()});
}

bool LocalStore::Save() const {
  Json file = Json::MakeList();
  for (const auto& [transaction, product, record] : pending)
    file.Add(Json::MakeObject({{"transaction", transaction}, {"product", product}, {"record", record}}));
  return Files::Write(PendingFile(), file.Write());
}

Task<std::vector<StoreProduct>> LocalStore::Start(std::vector<StoreProduct> products) {
  for (StoreProduct& product : products) product.OfferInDollars();
  catalogue = products;
  const Promise<std::vector<StoreProduct>> started;
  started.Fulfil(std::move(products));
  Restore();
  return started.GetTask();
}

void LocalStore::Buy(std::string product, std::string record) {
  const auto offer = std::ranges::find(catalogue, product, &StoreProduct::id);
  if (offer == catalogue.end()) return Fail(product, "unknown");
  // Nobody pays again for what is still on its way.
  if (const auto earlier = std::ranges::find(pending, product, &StorePurchase::product); earlier != pending.end()) {
    Fail(product, "pending");
    return Deliver(*earlier);
  }
  const auto sheet =
      StandInSheet::Open("Device/PurchaseSheet", [self = Ref<LocalStore>(this), product, record](bool pays) {
        if (self) pays ? self->Pay(product, record) : self->Fail(product, "cancelled");
      });
  sheet->SetTexts(offer->title, offer->priceText);
}

void LocalStore::Pay(const std::string& product, const std::string& record) {
  std::string transaction = "local-";
  for (const unsigned char byte : Random::SecureBytes(8)) transaction += fmt::format("{:02x}", byte);
  pending.push_back({transaction, product, record});
  if (Save()) return Deliver(pending.back());
  pending.pop_back();
  Fail(product, "failed");
}

void LocalStore::Deliver(const StorePurchase& purchase) {
  const HttpCall call{.method = "POST",
                      .address = noticeAddress,
                      .headers = {{"Content-Type", "application/json"}},
                      .body = Json::MakeObject({{"purchase_token", purchase.record}}).Write(),
                      .timeLimit = NoticeSeconds};
  const Task<HttpReply> notice = Tasks::Run([call] { return SendNotice(call); });
  notice.Then([self = Ref<LocalStore>(this), notice, purchase] {
    if (!self || std::ranges::count(self->pending, purchase.transaction, &StorePurchase::transaction) == 0) return;
    if (notice.Result().IsSuccess()) return self->OnPurchase ? self->OnPurchase(purchase) : void();
    // What the server will never deliver is given back; anything else waits for the next attempt.
    const bool isRefunded = notice.Result().status == UnknownRecord;
    if (isRefunded) self->Confirm(purchase);
    self->Fail(purchase.product, isRefunded ? "refunded" : "pending");
  });
}

void LocalStore::Fail(const std::string& product, const std::string& reason) {
  Tasks::RunOnMainThread([self = Ref<LocalStore>(this), product, reason] {
    if (self && self->OnFailure) self->OnFailure(product, reason);
  });
}

void LocalStore::Confirm(const StorePurchase& purchase) {
  if (std::erase_if(pending, [&](const StorePurchase& other) { return other.transaction == purchase.transaction; }))
    Save();
}

Task<> LocalStore::Restore() {
  for (const StorePurchase& purchase : pending) Deliver(purchase);
  const Promise<void> restored;
  restored.Fulfil();
  return restored.GetTask();
}

}  // namespace kestrune
