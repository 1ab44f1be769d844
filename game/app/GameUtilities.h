#pragma once

#include <chrono>
#include <cmath>
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/scene/Ref.h"

namespace kestrune {

class Label;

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
    // The seconds that have passed on the device since then. The text is a local time, "2025-07-29 18:05:00"; any
    // text that is no time gives 0.
    static int Offline(std::chrono::system_clock::time_point dateTime);
    static int Offline(const std::string& dateTime);
  };

  struct String {
    static void ToText(Ref<Label> text, std::string_view content);
  };
};

}  // namespace kestrune
