#pragma once

#include <array>
#include <optional>
#include <vector>

#include "engine/base/Tasks.h"
#include "engine/draw/Drawable.h"

namespace kestrune {

// Ground and props of a map: painted areas, and over them any number of pictures. They share one place in the drawing
// order, and only what is in sight is drawn.
class Scenery : public Drawable {
  CONTENT(Scenery);

 public:
  // Goes around a patch: a lip, a line, a cliff, foam. Each reaches further than the one before it.
  struct Rim {
    RECORD(Rim);
    FIELD(struct Color, Color);
    // How far it reaches beyond the outline, and how far it hangs down.
    FIELD(float, Width);
    FIELD(float, Drop);
    // Fades away towards its edge.
    FIELD(bool, Soft, false);
  };
  struct Patch {
    RECORD(Patch);
    FIELD(struct Color, Color);
    // Counterclockwise.
    FIELD(std::vector<Vec2>, Outline);
    FIELD(std::vector<Rim>, Rims);
  };
  // One picture in many places.
  struct Stamp {
    RECORD(Stamp);
    FIELD(Ref<class Sprite>, Sprite);
    FIELD(struct Color, Color);
    // x, y and scale; a scale below 0 mirrors it.
    FIELD(std::vector<Vec3>, Places);
    // A factor on the picture's height.
    FIELD(float, Squash, 1);
    // How far its top leans in the wind, as a share of its height, and how much of its opacity comes and goes.
    FIELD(float, Sway);
    FIELD(float, Pulse);
    // Degrees a second, about its middle.
    FIELD(float, Spin);
    FIELD(bool, Glow, false);
  };

  FIELD(std::vector<Patch>, Patches);
  FIELD(std::vector<Stamp>, Stamps);
  float Opacity = 1;

  void OnCreate() override;
  Rectangle Bounds() const override;
  void Draw(Painter& painter) override;

 private:
  // In world coordinates, because scenery stays where it was made.
  struct Quad {
    std::array<Vertex, 4> corners;
    Rectangle bounds;
    float sway = 0, pulse = 0, spin = 0;
  };

  class Maker;
  void MakeQuads(const Rectangle& view);

  // Making the quads takes milliseconds, so it happens in the background shortly before the scenery comes into sight.
  std::optional<Task<std::vector<Quad>>> making;
  bool isMade = false;
  std::vector<Quad> quads;
  Rectangle bounds;
};

}  // namespace kestrune
