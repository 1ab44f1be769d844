#pragma once

#include <charconv>
#include <cstdint>
#include <string_view>

namespace kestrune {

// The player's state keeps its times as texts of Unix seconds. 0 for what is no number, or none that a calendar has.
inline std::int64_t ToSeconds(std::string_view text) {
  constexpr std::int64_t Year9999 = 253402300799;
  std::int64_t seconds = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), seconds);
  return error == std::errc() && end == text.data() + text.size() && seconds > 0 && seconds <= Year9999 ? seconds : 0;
}

}  // namespace kestrune
