#include "engine/ui/Image.h"

#include <algorithm>

namespace kestrune {

REGISTER(Image);
REGISTER(ColorArea);

void Image::Draw(Painter& painter) {
  const class Sprite* const sprite = Sprite.Get();
  if (!sprite || Color.a <= 0) return;
  Rectangle area = object->GetRect()->Area();
  if (!Stretch && !sprite->HasBorder()) {
    const Vec2 room = area.Size();
    const Vec2 half = sprite->size * (std::min(room.x / sprite->size.x, room.y / sprite->size.y) / 2);
    const Vec2 center = area.Center();
    area = {center - half, center + half};
  }
  const Look look{.color = Color, .overlay = Overlay};
  // A bar keeps its round ends however short it is.
  if (sprite->HasBorder() && (FillWay == Fill::FromLeft || FillWay == Fill::FromRight)) {
    const float width = area.Size().x * std::clamp(Fill, 0.0f, 1.0f);
    if (!(width >= 1)) return;
    (FillWay == Fill::FromLeft ? area.max.x : area.min.x) =
        FillWay == Fill::FromLeft ? area.min.x + width : area.max.x - width;
    return painter.Draw(*sprite, object->ToWorld(), area, look);
  }
  painter.Draw(*sprite, object->ToWorld(), area, look, FillWay, Fill);
}

void ColorArea::Draw(Painter& painter) {
  if (Color.a > 0) painter.DrawArea(object->ToWorld(), object->GetRect()->Area(), Color);
}

}  // namespace kestrune
