#include "game/net/requests/GameLog.h"

#include "game/app/Root.h"
#include "game/net/HttpRequest.h"
#include "game/net/RemoteData.h"
#include "game/rules/TimeManager.h"

namespace kestrune {

void HttpRequest::SendLog(std::string title, const Json& value, std::int64_t logTime, GameLog logType,
                          std::function<void()> callback) {
  const Root& root = *Root::Instance();
  if (!IsPlaying() || !root.TimeManager->timeInit || !root.RemoteData->LogOn) return;
  const Json entry = Json::MakeObject(
      {{"log", Json::MakeObject({{std::move(title), value}})}, {"log_time", logTime}, {"type", int(logType)}});
  Send({.path = "/user/update/gamelog",
        .body = Json::MakeList({entry}).Write(),
        .dispensable = true,
        .OnDone = std::move(callback)});
}

}  // namespace kestrune
