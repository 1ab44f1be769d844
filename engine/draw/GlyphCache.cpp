/*
 * Paints glyphs with FreeType when they are first asked for and remembers where on the pages they
 * lie. Get looks up a key made of font, glyph, size and outline; on a miss it draws the pixels,
 * adds a margin, finds room on a shelf and paints them there. Shelves are strips across a page
 * that fill from left to right. Room is never given back singly: Clear forgets all glyphs at once
 * and raises the age, after which places and references from before no longer hold.
 */
#include "engine/draw/GlyphCache.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H

#include <algorithm>
#include <cmath>
#include <unordered_map>
#include <vector>

#include "engine/draw/Fonts.h"
#include "engine/draw/Pages.h"
#include "engine/draw/Sprite.h"

namespace kestrune {

namespace {

// Beyond this many pages all letters are thrown out, and those in use come back.
constexpr std::size_t MostPages = 2;

// Rows run from the top down. Left and top tell where the upper left corner lies from the letter's
// origin, with y upwards.
struct Drawing {
  int left = 0, top = 0, width = 0, height = 0;
  std::vector<std::uint32_t> pixels;

  // An empty pixel all around lets the letter fade out where it is drawn between pixels.
  Drawing WithMargin() const {
    // A letter of 10 by 12 at left 1, top 9 becomes 12 by 14 at left 0, top 10. The resize fills
    // with zeros, so only the inner rows need copying.
    Drawing wider{left - 1, top + 1, width + 2, height + 2, {}};
    wider.pixels.resize(std::size_t(wider.width) * wider.height);
    for (int y = 0; y < height; ++y)
      std::copy_n(pixels.begin() + y * width, width, wider.pixels.begin() + (y + 1) * wider.width + 1);
    return wider;
  }
};

struct Shelf {
  std::uint16_t page;
  int y, height, usedWidth;
};

// The end of the shelves starts at the page size, as if a page were full, so that the first letter
// takes a page by the usual way.
struct Cache {
  std::unordered_map<std::uint64_t, GlyphCache::Glyph> glyphs;
  std::vector<Shelf> shelves;
  std::size_t pageCount = 0;
  int endOfShelves = Pages::Size, endOfColoredShelves = 0;
  bool isColoredFull = false;
  float density = 1;
  std::uint32_t age = 1;

  void Clear() {
    glyphs.clear();
    shelves.clear();
    // Counts the pages in use, not those that exist. The painted pages stay and are filled again
    // from the first.
    pageCount = 0;
    endOfShelves = Pages::Size;
    endOfColoredShelves = 0;
    isColoredFull = false;
    ++age;
  }
};

Cache& TheCache() {
  static Cache cache;
  return cache;
}

// Null when the page for colours is full; it is emptied before the next frame.
Shelf* FindShelf(Cache& cache, int width, int height, bool hasColors) {
  // A shelf may be only a little higher than the letter, or low letters would waste high shelves:
  // a height of 20 takes shelves from 20 to 20 * 5 / 4 + 2 = 27.
  for (Shelf& shelf : cache.shelves)
    if ((shelf.page == Pages::Colored) == hasColors && height <= shelf.height && shelf.height <= height * 5 / 4 + 2 &&
        shelf.usedWidth + width <= (hasColors ? Pages::ColoredSize : Pages::Size))
      return &shelf;
  if (hasColors) {
    if (cache.endOfColoredShelves + height > Pages::ColoredSize) {
      cache.isColoredFull = true;
      return nullptr;
    }
    cache.shelves.push_back({Pages::Colored, cache.endOfColoredShelves, height, 0});
    cache.endOfColoredShelves += height;
    return &cache.shelves.back();
  }
  if (cache.endOfShelves + height > Pages::Size) {
    // The first painted page begins with the built-in sprites.
    const Sprite& builtIn = Sprite::Glow();
    // A page is added only when more are in use than exist; after a Clear the old ones come first.
    if (++cache.pageCount > Pages::AllPainted().size()) Pages::AddPainted();
    cache.endOfShelves = cache.pageCount == 1 ? int(std::lround(builtIn.uv.max.y * Pages::Size)) : 0;
  }
  const auto page = std::uint16_t(Pages::FirstPainted + cache.pageCount - 1);
  cache.shelves.push_back({page, cache.endOfShelves, height, 0});
  cache.endOfShelves += height;
  // The pointer holds only until the next push_back, so the caller must be done with the shelf
  // before it asks for another.
  return &cache.shelves.back();
}

Drawing DrawOutline(FT_Face face, std::uint32_t number, float size, float outline) {
  Drawing drawing;
  // FreeType counts in 64ths of a point, and at 72 dots per inch a point is a pixel: size 12.25
  // becomes 784.
  FT_Set_Char_Size(face, 0, FT_F26Dot6(std::lround(size * 64)), 72, 72);
  // FreeType's functions return zero for success. A failure gives a drawing without pixels, which
  // Get takes for an empty glyph.
  if (FT_Load_Glyph(face, number, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP)) return drawing;
  FT_Glyph glyph = nullptr;
  if (FT_Get_Glyph(face->glyph, &glyph)) return drawing;
  if (outline > 0) {
    FT_Stroker stroker = nullptr;
    FT_Stroker_New(face->glyph->library, &stroker);
    FT_Stroker_Set(stroker, FT_Fixed(outline * 64), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
    // Takes the outer border and frees the glyph it replaces. The result is the whole letter, made
    // wider and filled, not a hollow ring.
    FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
    FT_Stroker_Done(stroker);
  }
  // On success the bitmap takes the outline's place and the outline is freed; on failure the
  // outline remains. Either way one glyph is left for FT_Done_Glyph.
  if (!FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true)) {
    const auto& picture = *reinterpret_cast<FT_BitmapGlyph>(glyph);
    const FT_Bitmap& bitmap = picture.bitmap;
    drawing = {picture.left, picture.top, int(bitmap.width), int(bitmap.rows), {}};
    // The coverage goes into all four bytes: 0x80 becomes 0x80808080, white at half strength with
    // the colour already multiplied by alpha.
    drawing.pixels.resize(std::size_t(bitmap.width) * bitmap.rows);
    for (unsigned y = 0; y < bitmap.rows; ++y)
      for (unsigned x = 0; x < bitmap.width; ++x)
        drawing.pixels[y * bitmap.width + x] = bitmap.buffer[int(y) * bitmap.pitch + int(x)] * 0x01010101u;
  }
  FT_Done_Glyph(glyph);
  return drawing;
}

// Colour fonts have pictures of one size, which are made smaller here: each new pixel is the mean of those it covers.
Drawing DrawPicture(FT_Face face, std::uint32_t number, float size) {
  Drawing drawing;
  if (face->num_fixed_sizes == 0 || FT_Select_Size(face, 0) || FT_Load_Glyph(face, number, FT_LOAD_COLOR))
    return drawing;
  const FT_Bitmap& bitmap = face->glyph->bitmap;
  if (bitmap.pixel_mode != FT_PIXEL_MODE_BGRA) return drawing;
  // y_ppem is in 64ths of a pixel too. For pictures of 128 pixels and a size of 32 that is 2048 /
  // 8192 = 0.25.
  const float scale = size * 64 / float(face->available_sizes[0].y_ppem);
  drawing.width = std::max(1, int(std::lround(float(bitmap.width) * scale)));
  drawing.height = std::max(1, int(std::lround(float(bitmap.rows) * scale)));
  drawing.left = int(std::lround(float(face->glyph->bitmap_left) * scale));
  drawing.top = int(std::lround(float(face->glyph->bitmap_top) * scale));
  drawing.pixels.resize(std::size_t(drawing.width) * drawing.height);
  for (int y = 0; y < drawing.height; ++y)
    for (int x = 0; x < drawing.width; ++x) {
      // From 10 columns to 4, column 1 covers 2 up to but not including 5. Neighbours share no
      // source pixel when the picture shrinks.
      const int left = x * int(bitmap.width) / drawing.width, right = (x + 1) * int(bitmap.width) / drawing.width;
      const int top = y * int(bitmap.rows) / drawing.height, bottom = (y + 1) * int(bitmap.rows) / drawing.height;
      int sum[4]{}, count = 0;
      // When the picture grows, a range can be empty. At least one pixel is taken, so count is
      // never zero.
      for (int fromY = top; fromY < std::max(bottom, top + 1); ++fromY)
        for (int fromX = left; fromX < std::max(right, left + 1); ++fromX, ++count)
          for (int channel = 0; channel < 4; ++channel)
            sum[channel] += bitmap.buffer[fromY * bitmap.pitch + fromX * 4 + channel];
      const auto mean = [&](int channel) { return std::uint32_t(sum[channel] / count); };
      // The source has blue first; here red goes into the lowest byte.
      drawing.pixels[std::size_t(y) * drawing.width + x] = mean(2) | mean(1) << 8 | mean(0) << 16 | mean(3) << 24;
    }
  return drawing;
}

}  // namespace

const GlyphCache::Glyph& GlyphCache::Get(std::uint16_t font, std::uint32_t number, float size, float outline) {
  Cache& cache = TheCache();
  // Sizes are rounded to quarters of a pixel, outlines to halves.
  const auto sizeStep = std::uint64_t(std::clamp(std::lround(size * 4), 4l, 2047l));
  const auto outlineStep = std::uint64_t(std::clamp(std::lround(outline * 2), 0l, 63l));
  // The outline step fits the lowest 8 bits and the size step the 16 above, thanks to the clamps;
  // the glyph number has 32 and the font the top 8. Size 12.3 gives step 49, the same key as
  // 12.25.
  const std::uint64_t key = std::uint64_t(font) << 56 | std::uint64_t(number) << 24 | sizeStep << 8 | outlineStep;
  // The entry is made before the drawing, so a glyph that fails stays in the map as an empty one
  // and isn't tried again until Clear. References into an unordered_map survive its growth.
  const auto [entry, isNew] = cache.glyphs.try_emplace(key);
  Glyph& glyph = entry->second;
  if (!isNew) return glyph;

  glyph.hasColors = Fonts::HasColors(font);
  const FT_Face face = Fonts::Face(font);
  if (!face) return glyph;
  // Drawn from the rounded steps, not from the arguments, so the picture doesn't depend on who
  // asked first.
  const Drawing bare = glyph.hasColors ? DrawPicture(face, number, float(sizeStep) / 4)
                                       : DrawOutline(face, number, float(sizeStep) / 4, float(outlineStep) / 2);
  const int pageSize = glyph.hasColors ? Pages::ColoredSize : Pages::Size;
  // Spaces have no pixels. Letters above half a page also stay empty.
  if (bare.pixels.empty() || std::max(bare.width, bare.height) > pageSize / 2) return glyph;

  const Drawing drawing = bare.WithMargin();
  Shelf* const found = FindShelf(cache, drawing.width, drawing.height, glyph.hasColors);
  if (!found) return glyph;
  Shelf& shelf = *found;
  const int x = shelf.usedWidth, y = shelf.y;
  shelf.usedWidth += drawing.width;
  Pages::Paint(shelf.page, x, y, drawing.width, drawing.height, drawing.pixels.data());
  glyph.page = shelf.page;
  // The letter is drawn only to the middle of its empty margin, because farther out, filtering mixes in its neighbours.
  const Vec2 span{float(drawing.width - 1), float(drawing.height - 1)};
  const Vec2 place{float(x) + 0.5f, float(y) + 0.5f};
  // The lower edge is the top minus the height. The 12 by 14 drawing at left 0, top 10 begins at
  // (0.5, -3.5) and reaches to (11.5, 9.5).
  const Vec2 corner{float(drawing.left) + 0.5f, float(drawing.top - drawing.height) + 0.5f};
  glyph.uv = {place / float(pageSize), (place + span) / float(pageSize)};
  glyph.area = {corner, corner + span};
  return glyph;
}

float GlyphCache::Density() {
  return TheCache().density;
}
void GlyphCache::SetDensity(float pixelsPerUnit) {
  // Without this, setting the same density again would throw out every letter.
  if (TheCache().density == pixelsPerUnit) return;
  TheCache().density = pixelsPerUnit;
  TheCache().Clear();
}

void GlyphCache::Tidy() {
  if (TheCache().pageCount > MostPages || TheCache().isColoredFull) TheCache().Clear();
}

std::uint32_t GlyphCache::Age() {
  return TheCache().age;
}

}  // namespace kestrune
