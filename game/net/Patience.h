#pragma once

#include <optional>

namespace kestrune {

struct ServerCall;
class ServerDialogs;

// Decides when a call that does not get through is given up and the player is told: after `ServerCall::sends` attempts
// at the earliest. While he is away, only dispensable calls are given up, because a short outage at night must not have
// ended the game by the morning. His idle time grows only in the scenes "Stage" and "Village" (see
// `HUD::IsUnattended`): whoever leaves the game in another one does not count as away, and an outage of more than a
// minute can end it.
class Patience {
 public:
  explicit Patience(const ServerCall& call);

  // To be asked after each send that has failed. Asking also starts the countdown when the player has come back.
  bool IsOver(int sends, ServerDialogs& dialogs);

 private:
  const ServerCall& call;
  // Unset while the player is away.
  std::optional<double> end;
  // How many seconds the network has to come back once the player is back.
  double respite;
};

}  // namespace kestrune
