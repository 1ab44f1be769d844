/*
 * Keeps the picture's size and gives the glyph cache its density, ignoring sizes below one pixel.
 */
#include "engine/draw/Screen.h"

#include "engine/draw/GlyphCache.h"

namespace kestrune {

void Screen::SetSize(Vec2 pixels) {
  if (pixels.x < 1 || pixels.y < 1) return;
  size = pixels;
  GlyphCache::SetDensity(pixels.x / ReferenceSize.x);
}

}  // namespace kestrune
