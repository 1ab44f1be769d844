#pragma once

#include <cstdint>

#include "engine/scene/Held.h"
#include "engine/scene/Ref.h"

namespace kestrune {

class GameData;
class Root;

// The game as a test, a walk or a measure needs it, without the boot: the real root in the present world, with the
// tables, a new player's state and the default remote data. It has no server, and its clock stands at StartTime.
class RunningGame {
 public:
  // Wednesday, 15 January 2025, noon in Korea.
  static constexpr std::int64_t StartTime = 1736910000;

  static constexpr int English = 10, Korean = 23;

  // Also that of a booted game's device.
  static inline int DefaultLanguage = English;

  static Ref<Root> Start(int language = DefaultLanguage);

  // The device's own clock, in its time zone. A game starts at three in the night, when no timed reward is offered.
  static void SetDeviceTime(int hour = 3, int minute = 0);
  // Steps the world so far, at 60 frames a second. A walk waits with co_await instead.
  static void Run(float seconds);

  // In the language of the last start, read once for the whole process: nobody may change them.
  static Held<GameData> Tables();
};

}  // namespace kestrune
