#pragma once

#include <functional>
#include <optional>
#include <string>
#include <utility>

#include "engine/base/Json.h"

namespace kestrune {

// One request to the game server with what follows from its end.
struct ServerCall {
  // Behind the base address: "/user/ping".
  std::string path;
  // Without this, the call is only sent while the player's state is loaded.
  bool atStart = false;
  // Not sent on the default channel, where no ranks and teams are shown.
  bool offDefaultChannel = false;
  // JSON text; a call without one is sent all the same.
  std::optional<std::string> body{};
  // Writes the body anew for a repeat.
  std::function<std::string()> RemakeBody{};
  // The id by which the server recognises a repeat. Set only for calls that may be repeated after they have ended; the
  // others get a new one.
  std::string requestId{};
  bool get = false;
  bool contentType = true, authorization = true;
  // Other calls wait for the token that this one brings: after a long pause the old one is worth nothing.
  bool renewsToken = false;
  // Packs a body that is long.
  bool compress = false;

  // The veil is up from the first attempt to the end of the last.
  bool showLoading = false;
  // The caller has put the veil up and leaves it to the call to take it away.
  bool endsLoading = false;
  // The player does not wait for the answer: he is told of a lost connection only when the server has answered no call
  // at all for a minute.
  bool unasked = false;
  // Nobody waits for it: when it cannot be sent or is refused, the game goes on.
  bool dispensable = false;
  // Each retry counts as a new request, because the answer that the server remembers would be outdated.
  bool asksAnew = false;
  // Asked before each send. A call that is too late is not sent any more; then only `OnUnreachable` runs.
  std::function<bool()> IsInTime{};

  // An accepted reply whose "data" fails this check counts as unreadable, but the call is not sent again.
  std::function<bool(const Json& data)> IsComplete{};
  // Gets the member "data" of an accepted reply; one without it counts as unreadable, too.
  std::function<void(const Json& data)> OnData{};
  // For calls that read nothing of the reply.
  std::function<void()> OnDone{};
  // Gets the whole reply when its "result" is not 0. Unset leaves that to the central error routine, which also takes
  // refusals that concern the session, except for those of `atStart` calls.
  std::function<void(int result, const Json& reply)> OnRefusal{};
  // Runs when five sends have failed on their way. A call without this is repeated until the server answers, unless it
  // is dispensable.
  std::function<void()> OnUnreachable{};
};

// Checks of a reply's data: it brings a token record, or that member.
bool HasToken(const Json& data);
inline auto Has(const char* member) {
  return [member](const Json& data) { return !data[member].IsNull(); };
}

// Callers may leave out the callback.
template <class... Args, class... Values>
void Answer(const std::function<void(Args...)>& callback, Values&&... values) {
  if (callback) callback(std::forward<Values>(values)...);
}

}  // namespace kestrune
