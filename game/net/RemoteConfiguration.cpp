#include "game/net/HttpRequest.h"
#include "game/net/ServerValue.h"

namespace kestrune {

void HttpRequest::GetRemoteData(std::function<void(bool ok, const Json& remote)> callback, bool showLoading) {
  Send({
      .path = "/auth/remote_data",
      .atStart = true,
      .get = true,
      .contentType = false,
      .authorization = false,
      .showLoading = showLoading,
      .IsComplete = [](const Json& data) { return ServerJson(data["remote"]).IsObject(); },
      .OnData = [callback](const Json& data) { Answer(callback, true, ServerJson(data["remote"])); },
      .OnRefusal = [callback](int, const Json&) { Answer(callback, false, Json()); },
  });
}

}  // namespace kestrune
