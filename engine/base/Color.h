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
  // 0 leaves only how light it is, 1 the colour itself.
  constexpr Color WithSaturation(float share) const {
    const float light = 0.299f * r + 0.587f * g + 0.114f * b;
    return {light + (r - light) * share, light + (g - light) * share, light + (b - light) * share, a};
  }

  // Four bytes in memory order r, g, b, a, as vertices carry them.
  std::uint32_t Packed() const;
  // "#RRGGBB" or "#RRGGBBAA".
  static std::optional<Color> Parse(std::string_view text);
};

}  // namespace kestrune
