#pragma once

#include "engine/draw/DrawScope.h"
#include "engine/draw/Painter.h"
#include "engine/scene/Component.h"

namespace kestrune {

// A component with a look. It is asked to draw only while it is shown, enabled and inside the camera's view. The order:
// layer, order, feet (the y of its object or of its DrawGroup), place in the tree. Interface layers go by the tree
// alone.
class Drawable : public Component {
  CONTENT(Drawable);

 public:
  Drawable();
  ~Drawable() override;

  virtual void Draw(Painter& painter) = 0;
  // The area of the world that it may cover; everything means that it is always drawn.
  virtual Rectangle Bounds() const { return Painter::Everywhere; }

 private:
  friend class DrawList;
  Drawable* next = nullptr;
};

}  // namespace kestrune
