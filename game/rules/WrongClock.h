#pragma once

#include <cstdint>

namespace kestrune::WrongClock {

// To be called with each new reading of the time, before `LastPlayTime` is overwritten. If that lies more than a day
// ahead, the clock was wrong then: perhaps its battery was flat, or a child had changed the date. Every wait now goes
// on as the player last saw it, and the events of the wrong time are over. What he owns until a date stays his.
void SetRight(std::int64_t now);

}  // namespace kestrune::WrongClock
