#pragma once

#include <deque>

#include "engine/draw/Drawable.h"

namespace kestrune {

// The band of light that a fast thing leaves on its way: narrower and fainter towards its end.
class Trail : public Drawable {
  CONTENT(Trail);

 public:
  FIELD(float, Seconds, 0.25f);
  // At its head, in the object's own space.
  FIELD(float, Width, 0.5f);
  FIELD(struct Color, Color);
  FIELD(bool, Glow, true);

  // The way so far is forgotten, as after a leap to another place.
  void Clear() { way.clear(); }
  METHOD(Clear);

  void OnShow() override { Clear(); }
  Rectangle Bounds() const override;
  void Draw(Painter& painter) override;

 private:
  struct Place {
    Vec2 place;
    double time;
  };
  // The newest first.
  std::deque<Place> way;
};

}  // namespace kestrune
