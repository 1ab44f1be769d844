#include "game/app/Root.h"
#include "game/net/HttpRequest.h"
#include "game/net/ServerValue.h"
#include "game/net/requests/MailInfo.h"
#include "game/net/requests/OpenClaim.h"

namespace kestrune {

void HttpRequest::CheckUnreadMailExist(std::function<void(int count)> callback) {
  Send({.path = "/mails/check_unread", .unasked = true, .OnData = [callback](const Json& data) {
          Answer(callback, ServerNumber<int>(data["count"], 0));
        }});
}

void HttpRequest::RefreshMail(std::function<void()> callback, bool showLoading) {
  Send({.path = "/mails/refresh",
        .contentType = false,
        .showLoading = showLoading,
        .IsComplete = Has("mails"),
        .OnData = [callback](const Json& data) {
          Root::Instance()->Mail->GetMailList(data["mails"]);
          Answer(callback);
        }});
}

void HttpRequest::AcquireMailRewards(
    std::function<void(const Json& assets, const std::vector<int>& successIds)> callback, std::vector<int> mailIds) {
  const auto open = OpenClaim::Load();
  Send({.path = std::string(OpenClaim::Path),
        .body = Json::MakeObject({{"mails", Json::MakeList({mailIds.begin(), mailIds.end()})}}).Write(),
        .requestId = open ? open->RequestId : "",
        .IsComplete = Has("success_id_arr"),
        .OnData =
            [callback](const Json& data) {
              std::vector<int> claimed;
              for (const Json& id : data["success_id_arr"].Items()) claimed.push_back(ServerNumber<int>(id, 0));
              Answer(callback, data["assets"], claimed);
            },
        .OnRefusal =
            [this](int result, const Json& reply) {
              if (auto claim = OpenClaim::Load()) {
                ++claim->Refusals;
                claim->Save();
              }
              DoErrorRoutine(result, reply);
            }});
}

}  // namespace kestrune
