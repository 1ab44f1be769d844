#pragma once

#include "engine/draw/Drawable.h"
#include "engine/draw/Sprite.h"

namespace kestrune {

// Shows a sprite in the world, its pivot on the object.
class SpriteRenderer : public Drawable {
  CONTENT(SpriteRenderer);

 public:
  OPTIONAL_FIELD(Ref<class Sprite>, Sprite);
  FIELD(Color, Color);
  FIELD(bool, FlipX, false);
  FIELD(bool, FlipY, false);
  // In world units; zero for the sprite's own size. A sprite with a border keeps its edges when it is stretched.
  FIELD(Vec2, Size);

  // Mixed over the sprite by its alpha, the share that is dissolved, and whether it adds light.
  struct Color Overlay{0, 0, 0, 0};
  FIELD(float, Dissolve, 0);
  FIELD(bool, Glow, false);

  // The place that it takes on its object, and in the world.
  Rectangle Area() const;
  Rectangle Bounds() const override;
  void Draw(Painter& painter) override;
};

}  // namespace kestrune
