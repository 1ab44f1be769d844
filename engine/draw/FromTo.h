#pragma once

#include <cmath>

#include "engine/scene/FieldType.h"

namespace kestrune {

// A number that may lie anywhere between two. In content files one number, or [from, to].
struct FromTo {
  float from = 0, to = 0;

  constexpr FromTo() = default;
  constexpr FromTo(float always) : from(always), to(always) {}
  constexpr FromTo(float from, float to) : from(from), to(to) {}

  constexpr float At(float share) const { return from + (to - from) * share; }
  float Farthest() const { return std::max(std::abs(from), std::abs(to)); }
};

template <>
struct ContentType<FromTo> : PlainContent<FromTo> {
  static void Read(FromTo& field, const Json& value, ContentReader& reader) {
    if (const auto number = value.ToNumber<float>()) {
      field = *number;
      return;
    }
    Vec2 ends;
    ContentType<Vec2>::Read(ends, value, reader);
    field = {ends.x, ends.y};
  }
};

}  // namespace kestrune
