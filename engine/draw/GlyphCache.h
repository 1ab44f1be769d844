#pragma once

#include <cstdint>

#include "engine/base/Vector.h"

namespace kestrune {

// Letters as pictures on painted pages, one for each font, size and outline that is in use.
class GlyphCache {
 public:
  struct Glyph {
    std::uint16_t page = 0;
    Rectangle uv;
    Rectangle area;  // around the letter's origin, in pixels; empty for spaces
    bool hasColors = false;
  };

  // Sizes are in pixels; the outline is the width that is added all around.
  static const Glyph& Get(std::uint16_t font, std::uint32_t glyph, float size, float outline);

  // How many pixels of the screen make an interface unit. Letters are painted for that.
  static float Density();
  static void SetDensity(float pixelsPerUnit);

  // Makes room where too many letters have gathered. Only between frames, since what is drawn lies on the pages.
  static void Tidy();
  // Grows when glyphs were thrown out or the density changed: who keeps places on the pages fetches them anew.
  static std::uint32_t Age();
};

}  // namespace kestrune
