#pragma once

#include <cstdint>

#include "engine/base/Color.h"

namespace kestrune {

class Label;

// How a change of the combat power is written.
struct PowerChange {
  static constexpr Color Gain{80 / 255.0f, 1, 0, 1}, Loss{1, 0, 0, 1}, Same{0.5f, 0.5f, 0.5f, 1};

  // "1,200" and, in its colour, "(+200)".
  static void Write(Label& power, Label& change, std::int64_t prevPower, std::int64_t currPower);
};

}  // namespace kestrune
