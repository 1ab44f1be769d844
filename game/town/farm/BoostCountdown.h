#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>

#include "engine/scene/Routine.h"

namespace kestrune {

// During a party, counts a timer down from ten seconds at most, one second every 0.3 s.
inline Routine BoostCountdown(std::int64_t seconds, std::function<void(std::int64_t)> show) {
  for (seconds = std::clamp<std::int64_t>(seconds, 0, 10); seconds >= 0; --seconds) {
    show(seconds);
    co_await Seconds{0.3f};
  }
}

}  // namespace kestrune
