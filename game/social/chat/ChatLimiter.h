#pragma once

#include <deque>

namespace kestrune {

// Lets five messages through in ten seconds. A sixth one closes it until the first is ten seconds old.
class ChatLimiter {
 public:
  enum class Answer { Yes, TooMany, StillClosed };

  // A message that may go is counted.
  Answer Ask(double now);
  void Reset() { *this = {}; }

 private:
  std::deque<double> sent;
  bool isClosed = false;
};

}  // namespace kestrune
