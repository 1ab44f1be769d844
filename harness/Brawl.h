#pragma once

#include <vector>

#include "harness/Sandbox.h"

namespace kestrune {

// A fight in the sandbox that never ends: two sides of all sorts of creatures, and for each that falls another comes.
class Brawl {
 public:
  // So many fighters on each side, at random places in the area.
  Brawl(Sandbox& field, int perSide, Rectangle area);

  // Brings a new fighter for each that is missing.
  void Refill();
  int Fallen() const { return came - int(fighters.size()); }

 private:
  Sandbox& field;
  Rectangle area;
  std::vector<Ref<Player>> fighters;
  // The SpawnNumber of each fighter when it joined: it differs once the pool has given the object to another unit.
  std::vector<std::uint32_t> lives;
  int came = 0;
};

}  // namespace kestrune
