/*
 * Places a sprite on its object and hands it to the painter. Area works out the rectangle in the
 * object's space from size, pivot and flips; Bounds and Draw both start from it.
 */
#include "engine/draw/SpriteRenderer.h"

#include "engine/draw/Units.h"

namespace kestrune {

REGISTER(SpriteRenderer);

Rectangle SpriteRenderer::Area() const {
  if (!Sprite) return {};
  const Vec2 size = Size == Vec2{} ? Sprite->size / UnitsPerWorldUnit : Size;
  Vec2 pivot = Sprite->pivot;
  // Mirroring moves the pivot too: 0.25 of a width of 4 becomes 0.75, so the area starts at -3
  // instead of -1.
  if (FlipX) pivot.x = 1 - pivot.x;
  if (FlipY) pivot.y = 1 - pivot.y;
  const Vec2 min{-size.x * pivot.x, -size.y * pivot.y};
  return {min, min + size};
}

Rectangle SpriteRenderer::Bounds() const {
  return object->ToWorld().BoundsOf(Area());
}

void SpriteRenderer::Draw(Painter& painter) {
  if (!Sprite) return;
  // Sprites are drawn in their own units, so that borders keep their width.
  const Rectangle area = Area();
  const Vec2 center = area.Center(), half = area.Size() / 2 * UnitsPerWorldUnit;
  // Scales sprite units back to world units and mirrors about the centre of the area. Area has
  // already allowed for the flip, so the picture turns over in place.
  const Transform2 place{(FlipX ? -1 : 1) / UnitsPerWorldUnit, 0,        0,
                         (FlipY ? -1 : 1) / UnitsPerWorldUnit, center.x, center.y};
  painter.Draw(*Sprite, object->ToWorld() * place, {-half, half},
               {.color = Color, .overlay = Overlay, .dissolve = Dissolve, .glow = Glow});
}

}  // namespace kestrune
