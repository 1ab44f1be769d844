#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/base/Vector.h"
#include "engine/scene/Ref.h"

namespace kestrune {

// A named picture in an atlas. Sprites live for the whole run; fields of type Ref<Sprite> take one by its name.
class Sprite {
 public:
  Sprite() = default;
  Sprite(const Sprite&) = delete;
  Sprite& operator=(const Sprite&) = delete;

  std::string name;
  std::uint16_t page = 0;
  Rectangle uv;            // max.y is the lower edge
  Vec2 size;               // in interface units, one for each pixel
  Vec2 pivot{0.5f, 0.5f};  // from the lower left corner, as a share of the size
  // The edges that keep their width when the sprite is stretched: left, bottom, right, top.
  std::array<float, 4> border{};

  bool HasBorder() const { return border != std::array<float, 4>{}; }
  const Life& GetLife() const { return life; }

  // Searches all atlases. Null, drawn as nothing, and one log line when there is no such sprite.
  static Ref<Sprite> Find(std::string_view name);

  // Always there: "white", an area for everything that has a colour but no picture, and "glow", a round light that
  // fades towards its edge.
  static const Sprite& White();
  static const Sprite& Glow();

 private:
  Life life;
};

}  // namespace kestrune
