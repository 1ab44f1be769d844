#pragma once

#include "engine/base/Vector.h"
#include "engine/draw/Painter.h"
#include "engine/scene/Component.h"

namespace kestrune {

// From back to front. The world camera draws up to Signs, the interface camera the rest.
ENUM(Layer, Ground, Shadows, Units, Effects, Sky, Signs, Interface, UpUi);

// How things are drawn below one or more scopes.
struct DrawState {
  Layer layer = Layer::Units;
  int order = 0;
  Rectangle clip = Painter::Everywhere;
  float opacity = 1;
  Transform2 warp;
  Color overlay{0, 0, 0, 0};

  // All below the scope is drawn as one thing that stands at this height. What stands lower is drawn later.
  void StandAt(float y) {
    feet = y;
    isBody = true;
  }

  float feet = 0;
  bool isBody = false;
};

// Changes how everything on its object and below it is drawn: canvases, masks, groups with an opacity, units.
class DrawScope : public Component {
  CONTENT(DrawScope);

 public:
  DrawScope();
  ~DrawScope() override;

  // Asked each frame, outer scopes first.
  virtual void Apply(DrawState& state) const = 0;

 private:
  friend class DrawList;
  DrawScope* next = nullptr;
};

// Draws everything below it as one thing: on one layer, where its object stands, in tree order.
class DrawGroup : public DrawScope {
  CONTENT(DrawGroup);

 public:
  FIELD(enum Layer, Layer, Layer::Units);
  // Counts more than the place of the feet: a higher order is in front.
  FIELD(int, Order, 0);

  void Apply(DrawState& state) const override;
};

}  // namespace kestrune
