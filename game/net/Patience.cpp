#include "game/net/Patience.h"

#include "engine/scene/Time.h"
#include "game/net/ServerCall.h"
#include "game/net/ServerDialogs.h"

namespace kestrune {

namespace {

// The longest outage that should not end the game, as in a train's tunnel, in a lift or between two networks. Unasked
// calls are retried for so long at least. What was retried while the player was away gets as long after his first
// return. And for unasked calls he counts as away when he has not touched the screen for as long.
constexpr double LongestGap = 60;
// A player may wait so long without a touch for what he has asked for.
constexpr double LongestWait = 180;
// Whoever has touched the screen so lately reads a message at once.
constexpr double Presence = 10;
constexpr double ShortRespite = 12;

}  // namespace

Patience::Patience(const ServerCall& call)
    : call(call), end(Time::RealNow() + (call.unasked ? LongestGap : 0)), respite(LongestGap) {}

bool Patience::IsOver(int sends, ServerDialogs& dialogs) {
  const bool isPlayerAway = dialogs.IsUntouchedFor(call.unasked ? LongestGap : LongestWait);
  if (isPlayerAway && !call.dispensable) {
    end.reset();
  } else if (!end) {
    end = Time::RealNow() + respite;
    // Only the first return brings the whole minute. A player who looked in for less each time would otherwise play on
    // for hours that nobody saves.
    respite = ShortRespite;
  }
  // A player who only watches the game play by itself is told when an attempt fails soon after a touch.
  const bool wouldReadMessage = !call.unasked || !dialogs.IsUntouchedFor(Presence);
  return sends >= call.sends && end && Time::RealNow() >= *end && wouldReadMessage;
}

}  // namespace kestrune
