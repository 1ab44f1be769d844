#pragma once

#include "engine/base/Vector.h"
#include "engine/scene/Ref.h"
#include "engine/scene/Routine.h"

namespace kestrune {

class Lumberyard;

// The lumberyard, the pond and the restaurant for tests, walks and measures of the running game.
struct CraftsPlay {
  // A player to whom all three are open, with tickets, hammers and ingredients.
  static void Grow();
  static Routine GoToTown();
  // Null in any other place.
  static Ref<Lumberyard> Yard();
  // Holds the lumberyard's stick in that direction.
  static void Steer(Vec2 direction);
};

}  // namespace kestrune
