#pragma once

#include <cstdint>
#include <span>

#include "engine/base/Color.h"
#include "engine/base/Vector.h"
#include "engine/draw/PageCache.h"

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

  // Takes over a page that has been read ahead. Begin does that too, so this is for frames that draw nothing.
  void LoadAhead() { files.LoadAhead(); }
  // After everything has been painted.
  void Begin(Color background);
  // Everything in one call, with this area of the world filling the screen.
  void Draw(const Painter& painter, const Rectangle& view, float saturation);
  Pixels ReadScreen() const;
  // What all textures take on the card.
  std::size_t TextureBytes() const { return files.Bytes() + painted.bytes + colored.bytes; }
  int PageMisses() const { return files.Misses(); }

 private:
  // The painted pages of one kind, as the layers of one texture.
  struct Stack {
    unsigned texture = 0;
    std::size_t count = 0, bytes = 0;
  };
  static void Send(Stack& stack, int unit, std::span<Pages::Painted> pages);

  unsigned program = 0, vertexArray = 0, vertexBuffer = 0, indexBuffer = 0;
  int viewPlace = 0, saturationPlace = 0, layersPlace = 0;
  PageCache files;
  Stack painted, colored;
};

}  // namespace kestrune
