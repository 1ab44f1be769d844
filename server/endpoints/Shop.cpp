/*
 * Records a purchase before it is paid and sends the goods once it is. OpenPurchase checks the
 * product against the design data and stores a row with a fresh token; DeliverPurchase later finds
 * that row by the token, marks it as delivered and posts a permanent mail with the goods. The
 * goods are looked up at delivery, not stored with the purchase.
 */
#include "server/endpoints/Shop.h"

#include "game/data/GameData.h"
#include "game/data/records/IAPData.h"
#include "server/Call.h"
#include "server/Database.h"
#include "server/DesignData.h"
#include "server/Router.h"
#include "server/Tokens.h"
#include "server/endpoints/Endpoints.h"
#include "server/endpoints/Mail.h"

namespace kestrune {
namespace {

// Both keys must match the same row, so the index of one product cannot be combined with the store
// id of another.
const IAPData* FindProduct(std::string_view index, std::string_view id) {
  for (const IAPData& product : DesignData().TableDataDic<IAPData>())
    if (product.ProductIdx == index && product.Google_PID == id) return &product;
  return nullptr;
}

void OpenPurchase(Call& call) {
  call.Text("store");
  if (!FindProduct(call.Text("index"), call.Text("product_id"))) Call::Refuse("product");
  const std::string token = tokens::Make();
  call.database.Run("INSERT INTO purchases (account_id, product_index, product_id, token) VALUES (?, ?, ?, ?)",
                    call.account, call.Text("index"), call.Text("product_id"), token);
  call.data.BeginObject().Member("unique_id", std::to_string(call.database.LastInsertedId()));
  call.data.Member("purchase_token", token).EndObject();
}

}  // namespace

bool DeliverPurchase(Database& database, std::int64_t now, const std::string& token) {
  const auto purchase = database.SelectFirst<int, int, std::string, std::string, int>(
      "SELECT id, account_id, product_index, product_id, delivered FROM purchases WHERE token = ?", token);
  if (!purchase) return false;
  const auto& [id, account, productIndex, productId, delivered] = *purchase;
  // A repeated notice is a success too, but sends no second mail.
  if (delivered) return true;
  std::vector<Reward> goods;
  if (const IAPData* product = FindProduct(productIndex, productId))
    for (int i = 0; i < product->ItemList.size(); i++)
      goods.push_back({product->ItemList[i], product->ItemListCount[i]});
  // The mark and the mail are committed together. If the mail fails, the purchase stays
  // undelivered and a later notice can try again; if the mark fails, no goods have gone out.
  Database::Transaction transaction(database);
  database.Run("UPDATE purchases SET delivered = 1 WHERE id = ?", id);
  // Being permanent, the mail escapes the 14 days after which others are dropped, so paid goods
  // wait until they are claimed.
  PostMail(database, account, now,
           {.texts = Mail::Texts::Numbered,
            .title = R"({"index":96203})",
            .description = R"({"index":96204})",
            .rewards = std::move(goods),
            .permanent = true,
            .purchase = id});
  transaction.Commit();
  return true;
}

void AddShopEndpoints(Router& router) {
  router.Add("/shop/check_purchase", OpenPurchase);
}

}  // namespace kestrune
