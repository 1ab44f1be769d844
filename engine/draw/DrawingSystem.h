#pragma once

#include "engine/draw/DrawList.h"
#include "engine/draw/Painter.h"
#include "engine/scene/World.h"

namespace kestrune {

// Draws the world and the interface over it, when there is a window.
class DrawingSystem : public System {
 public:
  DrawingSystem();
  ~DrawingSystem() override;
  void Update() override;

  // Resting, it draws only for screenshots.
  void SetResting(bool rest) { isResting = rest; }
  // Also without a window: all of a picture but the work of the graphics card. Gives the number of vertices.
  std::size_t BuildVertices();
  // Draws the present state without showing it.
  void DrawFrame();
  static DrawingSystem* Current() { return current; }

 private:
  void Draw(const class Camera& camera, Layer first, Layer last);

  static inline DrawingSystem* current = nullptr;
  bool isResting = false;
  DrawList list;
  Painter painter;
};

}  // namespace kestrune
