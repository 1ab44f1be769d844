#pragma once

#include "engine/draw/DrawScope.h"
#include "engine/scene/Component.h"

namespace kestrune {

// Shows a part of the world on the whole screen. There are two: one for the world and, drawn over it, one for the
// interface. Places on the screen are in pixels, in the viewport from 0 to 1, both from the lower left corner.
class Camera : public Component {
  CONTENT(Camera);

 public:
  // The interface camera shows the reference width, whatever the screen's shape, and draws the interface layers.
  FIELD(bool, ForInterface, false);
  // Half the height of what the world camera shows, in world units. Virtual cameras set it, where there are any.
  FIELD(float, Size, 10);
  FIELD(Color, Background, 0.1f, 0.08f, 0.14f, 1);
  // 0 takes all colour out of what it shows, 1 is natural.
  FIELD(float, Saturation, 1);

  // The first of its kind that is shown; null when there is none.
  static Ref<Camera> OfWorld();
  static Ref<Camera> OfInterface();

  // The area of the world that is in sight.
  Rectangle View() const;
  bool Sees(const Rectangle& area) const { return View().Overlaps(area); }

  Vec2 WorldToViewport(Vec2 point) const;
  Vec2 ViewportToWorld(Vec2 point) const;
  Vec2 WorldToScreen(Vec2 point) const;
  Vec2 ScreenToWorld(Vec2 point) const;
  // The other camera's point at the same place of the screen, as for icons that fly from the battle to a button.
  Vec2 ToOther(const Camera& other, Vec2 point) const { return other.ViewportToWorld(WorldToViewport(point)); }
};

}  // namespace kestrune
