#include "game/net/HttpRequest.h"
#include "game/net/ServerValue.h"

namespace kestrune {

void HttpRequest::CheckBeforePurchase(
    std::function<void(bool ok, std::string uniqueId, std::string purchaseToken)> callback, std::string store,
    std::string index, std::string productID) {
  if (!IsPlaying()) return Answer(callback, false, "", "");
  Send({.path = "/shop/check_purchase",
        .body = Json::MakeObject({{"store", store}, {"index", index}, {"product_id", productID}}).Write(),
        .IsComplete = Has("purchase_token"),
        .OnData =
            [callback](const Json& data) {
              Answer(callback, true, ServerText(data["unique_id"]), ServerText(data["purchase_token"]));
            },
        // The purchase waits under the veil for an answer, whatever it is.
        .OnRefusal = [callback](int, const Json&) { Answer(callback, false, "", ""); }});
}

}  // namespace kestrune
