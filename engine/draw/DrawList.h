#pragma once

#include <cstdint>
#include <vector>

#include "engine/draw/Drawable.h"

namespace kestrune {

// All drawables that are shown, with the state that the scopes around them give them. The tree is walked only after it
// changed; hidden objects are never visited.
class DrawList {
 public:
  // Draws what lies on these layers and inside the area of the world, back to front.
  void Draw(Painter& painter, Layer first, Layer last, const Rectangle& area);

 private:
  struct Entry {
    Drawable* drawable;
    std::size_t scope;
    std::uint32_t number;
  };
  struct Scope {
    DrawScope* component;
    std::size_t outer;
    std::uint32_t number;
    DrawState state;
    // The number of the innermost scope that is drawn as one thing, by StandAt; 0 when there is none.
    std::uint32_t body;
  };
  struct Ordered {
    std::uint64_t place, number;
    const Entry* entry;
    auto operator<=>(const Ordered&) const = default;
  };

  void Collect(const Object& object, std::size_t scope);
  void AskScopes();

  std::uint64_t treeStamp = ~std::uint64_t{0};
  std::uint32_t count = 0;
  std::vector<Entry> entries;
  std::vector<Scope> scopes;
  std::vector<Ordered> ordered;
};

}  // namespace kestrune
