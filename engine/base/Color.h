#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

namespace kestrune {

// Each channel runs from 0 to 1; alpha is not multiplied into the others.
struct Color {
  float r = 1, g = 1, b = 1, a = 1;

  constexpr bool operator==(const Color&) const = default;
  constexpr Color operator*(Color o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
  constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }

  // Four bytes in memory order r, g, b, a, as vertices carry them.
  std::uint32_t Packed() const;
  // "#RRGGBB" or "#RRGGBBAA".
  static std::optional<Color> Parse(std::string_view text);
};

}  // namespace kestrune
