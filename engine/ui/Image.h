#pragma once

#include "engine/draw/Sprite.h"
#include "engine/ui/Widget.h"

namespace kestrune {

// Shows a sprite in its rectangle; without one it shows nothing. A sprite with a border is stretched over the whole
// rectangle, others keep their shape. Touches stop at it.
class Image : public Widget {
  CONTENT(Image);

 public:
  OPTIONAL_FIELD(Ref<class Sprite>, Sprite);
  FIELD(struct Color, Color);
  // The share that is shown, for gauges and waiting times, and from where it grows.
  FIELD(float, Fill, 1);
  FIELD(enum Fill, FillWay, Fill::FromLeft);
  // Stretches sprites without a border too.
  FIELD(bool, Stretch, false);
  // Mixed in by its alpha: black with alpha 1 makes a silhouette.
  FIELD(struct Color, Overlay, 0, 0, 0, 0);

  Image() { TakesTouches = true; }

  void Draw(Painter& painter) override;
};

// An area of one colour.
class ColorArea : public Widget {
  CONTENT(ColorArea);

 public:
  FIELD(struct Color, Color);

  ColorArea() { TakesTouches = true; }
  void Draw(Painter& painter) override;
};

}  // namespace kestrune
