#include "server/endpoints/Shop.h"

#include "server/Call.h"
#include "server/Database.h"
#include "server/Router.h"
#include "server/Tokens.h"
#include "server/endpoints/Endpoints.h"
#include "server/endpoints/Mail.h"

namespace kestrune {
namespace {

void OpenPurchase(Call& call) {
  const std::string token = tokens::Make();
  call.Text("store");
  call.database.Run("INSERT INTO purchases (account_id, product_index, product_id, token) VALUES (?, ?, ?, ?)",
                    call.account, call.Text("index"), call.Text("product_id"), token);
  call.data.BeginObject().Member("unique_id", std::to_string(call.database.LastInsertedId()));
  call.data.Member("purchase_token", token).EndObject();
}

}  // namespace

bool DeliverPurchase(Database& database, std::int64_t now, const std::string& token) {
  const auto purchase = database.SelectFirst<int, int, std::string, int>(
      "SELECT id, account_id, product_id, delivered FROM purchases WHERE token = ?", token);
  if (!purchase) return false;
  const auto& [id, account, product, delivered] = *purchase;
  if (delivered) return true;
  Database::Transaction transaction(database);
  database.Run("UPDATE purchases SET delivered = 1 WHERE id = ?", id);
  PostMail(database, account, now,
           {.texts = Mail::Texts::Written,
            .title = R"({"en":"Your purchase"})",
            .description = R"({"en":"Thank you! Here is what you bought."})",
            .rewards = {{300002, 1000}},
            .permanent = true,
            .purchase = id});
  transaction.Commit();
  return true;
}

void AddShopEndpoints(Router& router) {
  router.Add("/shop/check_purchase", OpenPurchase);
}

}  // namespace kestrune
