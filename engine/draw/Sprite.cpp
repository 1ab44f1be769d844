/*
 * Finds sprites by name, first among two built-in ones and then in the atlases. Sprite::Find and
 * the loader for reference fields share one search, but only Find logs a missing name. The
 * built-in sprites are made at the first request for either of them, which also paints the glow
 * into a page.
 */
#include "engine/draw/Sprite.h"

#include <algorithm>
#include <cstdint>
#include <mutex>
#include <set>
#include <vector>

#include "engine/base/Log.h"
#include "engine/draw/Atlas.h"
#include "engine/draw/Pages.h"
#include "engine/scene/FieldType.h"

namespace kestrune {

namespace {

// The glow stands at the top of the first painted page.
struct BuiltInSprites {
  static constexpr int GlowSize = 64, WhiteSize = 4;
  Sprite white, glow;

  BuiltInSprites() {
    const std::uint16_t page = Pages::AddPainted();
    std::vector<std::uint32_t> pixels(GlowSize * GlowSize);
    for (int y = 0; y < GlowSize; ++y)
      for (int x = 0; x < GlowSize; ++x) {
        // Maps 0..63 to -1..1, so that the light is even on all sides.
        const Vec2 fromCenter = Vec2{float(x), float(y)} * (2.0f / (GlowSize - 1)) - Vec2{1, 1};
        const float light = std::max(0.0f, 1 - fromCenter.Length());
        // Smooths the fall-off and puts the same value into all four bytes, which is white
        // multiplied by its alpha. Light 0.5 gives 0.25 * 2 * 255 + 0.5 = 128, so 0x80808080.
        pixels[y * GlowSize + x] = std::uint32_t(light * light * (3 - 2 * light) * 255 + 0.5f) * 0x01010101u;
      }
    Pages::Paint(page, 0, 0, GlowSize, GlowSize, pixels.data());
    Take(glow, page, 0, 0, GlowSize);

    // The shader returns plain white for the flat page without reading a texture, so this uv has
    // no effect on the colour.
    Take(white, Pages::Flat, 0, 0, WhiteSize);
  }

  // Fills the sprite in place because sprites cannot be copied.
  static void Take(Sprite& sprite, std::uint16_t page, int x, int y, int size) {
    sprite.page = page;
    sprite.uv = {Vec2{float(x), float(y)} / Pages::Size, Vec2{float(x + size), float(y + size)} / Pages::Size};
    sprite.size = {float(size), float(size)};
  }

  static BuiltInSprites& Get() {
    // A local static is made once even when several threads ask at the same time.
    static BuiltInSprites sprites;
    return sprites;
  }
};

// The built-in names win over sprites of the same name in an atlas; among atlases the first that
// has it wins.
Sprite* Search(std::string_view name) {
  if (name == "white") return &BuiltInSprites::Get().white;
  if (name == "glow") return &BuiltInSprites::Get().glow;
  for (Atlas* atlas : Atlas::All())
    if (atlas->Has(name)) return atlas->Find(name).Get();
  return nullptr;
}

const ReferenceLoader spriteLoader("Sprite", [](std::string_view name) -> ReferenceContent::Found {
  Sprite* sprite = Search(name);
  return sprite ? ReferenceContent::Found{sprite, &sprite->GetLife()} : ReferenceContent::Found{};
});

}  // namespace

Ref<Sprite> Sprite::Find(std::string_view name) {
  if (Sprite* sprite = Search(name)) return sprite;
  // Other threads look for sprites too, while they read figures.
  static std::mutex mutex;
  // Remembers the names already reported, so that a lookup repeated each frame logs once.
  static std::set<std::string, std::less<>> missing;
  const std::lock_guard lock(mutex);
  if (missing.emplace(name).second) Log::Warning("No atlas has a sprite \"{}\"", name);
  return {};
}

const Sprite& Sprite::White() {
  return BuiltInSprites::Get().white;
}
const Sprite& Sprite::Glow() {
  return BuiltInSprites::Get().glow;
}

}  // namespace kestrune
