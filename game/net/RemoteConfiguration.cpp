#include "game/app/Root.h"
#include "game/app/Texts.h"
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
      .sends = 4,
      .pause = 1,
      .IsComplete = [](const Json& data) { return ServerJson(data["remote"]).IsObject(); },
      .OnData = [callback](const Json& data) { Answer(callback, true, ServerJson(data["remote"])); },
      .OnRefusal = [callback](int, const Json&) { Answer(callback, false, Json()); },
      .OnUnreachable =
          [this] {
            const Action quit = [this] { Dialogs->Quit(); };
            // At the first start the texts are not there yet.
            if (!Root::Instance()->GameData) return Dialogs->ShowMessage("Server is on maintenance!", quit);
            Dialogs->ShowMessage(Texts::ConnectionLost, quit);
          },
  });
}

}  // namespace kestrune
