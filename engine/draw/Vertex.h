#pragma once

#include <cstdint>

#include "engine/base/Vector.h"

namespace kestrune {

// All that tells one drawn thing from another lies in its vertices, so that everything goes into one batch.
struct Vertex {
  Vec2 position;                     // in the world
  Vec2 uv;                           // on the page
  std::uint32_t color = 0xffffffff;  // multiplied
  std::uint32_t overlay = 0;         // mixed in by its alpha: 98 percent black makes a silhouette
  float dissolve = 0;                // what noise has eaten: nothing at 0, all at 1; may run across the surface
  std::uint16_t page = 0;
  std::uint8_t glow = 0;      // 255 adds light in place of covering
  std::uint8_t diamonds = 0;  // 255 dissolves in a pattern of diamonds, for veils
};

}  // namespace kestrune
