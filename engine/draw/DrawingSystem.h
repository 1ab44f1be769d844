#pragma once

#include <array>

#include "engine/draw/DrawList.h"
#include "engine/draw/Painter.h"
#include "engine/scene/World.h"

namespace kestrune {

// Draws the world and the interface over it, when there is a window. A picture that equals the one in sight is not
// drawn again: while nothing moves, graphics card and display rest.
class DrawingSystem : public System {
 public:
  DrawingSystem();
  ~DrawingSystem() override;
  void Update() override;

  // Resting, it draws only for screenshots.
  void SetResting(bool rest) { isResting = rest; }
  // Composes a picture without the graphics card, so it needs no window. Gives the number of vertices.
  std::size_t BuildVertices();
  // Draws the present state without showing it.
  void DrawFrame();
  static DrawingSystem* Current() { return current; }

 private:
  // What one camera sees.
  struct Shot {
    Painter painter;
    Rectangle view;
    float saturation = 1;
    bool operator==(const Shot& other) const;
  };
  // The shots of the world camera and of the interface camera.
  struct Picture {
    Color background;
    std::array<Shot, 2> shots;
    bool operator==(const Picture&) const = default;
  };

  void Compose();
  void Send();

  static inline DrawingSystem* current = nullptr;
  bool isResting = false;
  DrawList list;
  Picture next, shown;
};

}  // namespace kestrune
