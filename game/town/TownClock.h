#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace kestrune {

// The town's timers are saved end times. These compare them with the game's clock and write what is left.
namespace TownClock {

std::int64_t Now();
// Seconds up to a saved time; never below 0.
std::int64_t Until(std::string_view savedTime);

// "27 : 05 : 09", and "27:05:09": the hours include whole days.
std::string Spaced(std::int64_t seconds);
std::string Tight(std::int64_t seconds);

}  // namespace TownClock

}  // namespace kestrune
