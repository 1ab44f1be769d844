#pragma once

#include <cstdint>

namespace kestrune::WrongClock {

// To be called with each time that is told, before the last one is forgotten. When that lies more than a day ahead, the
// clock was wrong, as after a flat battery or a child's game with the date: every wait goes on as the player last saw
// it, and the events of then are over. What he owns for a time is left to him.
void SetRight(std::int64_t now);

}  // namespace kestrune::WrongClock
