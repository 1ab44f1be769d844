#pragma once

#include <cstdint>

namespace kestrune::WrongClock {

// To be called with each new reading of the time, before `LastPlayTime` is overwritten. If that lies more than a day
// ahead, the clock was wrong then, as after a flat battery or a child's game with the date: every wait goes on as the
// player last saw it, and the events of the wrong time are over. What the player owns for a time stays.
void SetRight(std::int64_t now);

}  // namespace kestrune::WrongClock
