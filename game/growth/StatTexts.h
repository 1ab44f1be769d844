#pragma once

#include <string>

#include "engine/base/Numbers.h"
#include "engine/base/TextFormat.h"

namespace kestrune {

// The forms in which stats are written.

// To the nearest whole number, halves to the even one.
inline std::string RoundedText(double value) {
  return NumberText(ToInt64(RoundEven(value)));
}

// 12.5%
inline std::string PercentText(TextValue value) {
  return value.ToText() + "%";
}

// 12.50%
inline std::string FixedPercentText(double value) {
  return FormatText("{0:F2}%", value);
}

}  // namespace kestrune
