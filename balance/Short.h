#pragma once

#include <fmt/format.h>

#include <string>

namespace kestrune {

// A number in at most five characters: 9999, 12.3K, 450M.
inline std::string Short(double number) {
  if (number < 10000) return fmt::format("{:.0f}", number);
  const char* unit = " KMGTPE";
  for (; number >= 999.5 && unit[1]; ++unit) number /= 1000;
  return fmt::format("{:.3g}{}", number, *unit);
}

}  // namespace kestrune
