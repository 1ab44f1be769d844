#pragma once

#include <cmath>
#include <concepts>
#include <cstdint>
#include <limits>

namespace kestrune {

// The whole part of a number; what the type cannot hold becomes its nearest limit, and NaN becomes 0.
template <std::integral Whole>
constexpr Whole ToWhole(std::floating_point auto value) {
  using Limits = std::numeric_limits<Whole>;
  if (value != value) return 0;
  // The upper limit may round up on its way into the other type, so it is left out of the plain conversion.
  if (value >= decltype(value)(Limits::max())) return Limits::max();
  if (value <= decltype(value)(Limits::min())) return Limits::min();
  return Whole(value);
}

constexpr int ToInt(std::floating_point auto value) {
  return ToWhole<int>(value);
}
constexpr int ToInt(std::int64_t value) {
  using Limits = std::numeric_limits<int>;
  return value > Limits::max() ? Limits::max() : value < Limits::min() ? Limits::min() : int(value);
}
constexpr std::int64_t ToInt64(std::floating_point auto value) {
  return ToWhole<std::int64_t>(value);
}
constexpr std::int64_t ToInt64(std::int64_t value) {
  return value;
}

// Rounds to the nearest number with that many decimals, halves to the even neighbour.
template <std::floating_point Number>
Number RoundEven(Number value, int decimals = 0) {
  if (decimals == 0) return std::nearbyint(value);
  const Number scale = std::pow(Number(10), Number(decimals));
  return std::nearbyint(value * scale) / scale;
}

}  // namespace kestrune
