#pragma once

#include "engine/base/Vector.h"
#include "engine/scene/FieldType.h"

namespace kestrune {

// A point of a rectangle, as shares of its size from the lower left corner. Content names it "center", "top left",
// "bottom" or gives two numbers.
struct Spot {
  float x = 0.5f, y = 0.5f;

  constexpr operator Vec2() const { return {x, y}; }
  constexpr bool operator==(const Spot&) const = default;
};

// What a rectangle holds on to in its parent's: a point, or an area with whose size it grows. Content names the point
// or "stretch"; "top stretch" is the whole upper edge, "left stretch" the whole left one.
struct Anchor {
  Spot min, max;

  constexpr Anchor() = default;
  constexpr Anchor(Spot point) : min(point), max(point) {}
  constexpr Anchor(Spot min, Spot max) : min(min), max(max) {}
  constexpr bool operator==(const Anchor&) const = default;

  static constexpr Anchor Stretch() { return {{0, 0}, {1, 1}}; }
};

// Room along the edges. Content gives one number for all, or left, bottom, right, top.
struct Edges {
  float left = 0, bottom = 0, right = 0, top = 0;
};

template <>
struct ContentType<Spot> : PlainContent<Spot> {
  static void Read(Spot& field, const Json& value, ContentReader& reader);
};
template <>
struct ContentType<Anchor> : PlainContent<Anchor> {
  static void Read(Anchor& field, const Json& value, ContentReader& reader);
};
template <>
struct ContentType<Edges> : PlainContent<Edges> {
  static void Read(Edges& field, const Json& value, ContentReader& reader);
};

}  // namespace kestrune
