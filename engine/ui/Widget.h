#pragma once

#include "engine/draw/Drawable.h"
#include "engine/ui/Rect.h"

namespace kestrune {

// What all widgets with a look have in common: they lie in their object's rectangle.
class Widget : public Drawable {
  CONTENT(Widget);

 public:
  // Stops touches from reaching what lies below.
  FIELD(bool, TakesTouches, false);

  Widget();

  // Whether a touch at this place of the world meets it.
  virtual bool IsHit(Vec2 place) { return object->GetRect()->Contains(place); }
  Rectangle Bounds() const override { return object->GetRect()->WorldArea(); }
};

}  // namespace kestrune
