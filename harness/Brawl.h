#pragma once

#include <vector>

#include "harness/Sandbox.h"

namespace kestrune {

// A fight in the sandbox that never ends: two sides of all sorts of creatures, and for each that falls another comes.
class Brawl {
 public:
  // So many on each side, around the middle of a field of that size.
  Brawl(Sandbox& field, int perSide, Rectangle area);

  // Brings those who are missing.
  void Refill();
  int Fallen() const { return came - int(fighters.size()); }

 private:
  Sandbox& field;
  Rectangle area;
  std::vector<Ref<Player>> fighters;
  // In which of their lives they joined.
  std::vector<std::uint32_t> lives;
  int came = 0;
};

}  // namespace kestrune
