#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace kestrune {

// The short texts of numbers and times.
struct GameUtilities {
  struct Number {
    // 999, 1.2K, 123K, 4.5M, B, T, then aa to az.
    static std::string Convert(double input);
  };

  struct DateTime {
    // The two largest units of a duration: 1d3h, 2h5m, 5m30s, 45s.
    static std::string Convert(int second);
    // For countdowns: 01 : 02 : 05. The hours go on beyond a day.
    static std::string Clock(std::int64_t seconds, std::string_view separator = " : ");
  };
};

}  // namespace kestrune
