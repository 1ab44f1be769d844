#include "game/social/chat/ChatLimiter.h"

namespace kestrune {
namespace {

constexpr std::size_t maxMessages = 5;
constexpr double timeWindow = 10;

}  // namespace

ChatLimiter::Answer ChatLimiter::Ask(double now) {
  const auto isOver = [now](double time) { return now - time > timeWindow; };
  // When it opens again, all five messages may be sent at once.
  if (isClosed && isOver(sent.front())) Reset();
  if (isClosed) return Answer::StillClosed;
  while (!sent.empty() && isOver(sent.front())) sent.pop_front();
  if (sent.size() >= maxMessages) {
    isClosed = true;
    return Answer::TooMany;
  }
  sent.push_back(now);
  return Answer::Yes;
}

}  // namespace kestrune
