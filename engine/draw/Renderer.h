#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Vector.h"

namespace kestrune {

class Painter;
struct Pixels;

// Draws what painters gathered, on the graphics card.
class Renderer {
 public:
  Renderer();
  ~Renderer();
  Renderer(const Renderer&) = delete;
  Renderer& operator=(const Renderer&) = delete;

  void Begin(Color background);
  // Everything in one call, with this area of the world filling the screen.
  void Draw(const Painter& painter, const Rectangle& view, float saturation);
  Pixels ReadScreen() const;

 private:
  // Textures of one size behind one another.
  struct Stack {
    unsigned texture = 0;
    int count = 0;
  };
  void Grow(Stack& stack, int count, int levels);
  void SendPages();

  unsigned program = 0, vertexArray = 0, vertexBuffer = 0, indexBuffer = 0;
  int viewPlace = 0, saturationPlace = 0;
  Stack files, painted;
};

}  // namespace kestrune
