#pragma once

#include "game/town/TownScreen.h"

namespace kestrune {

// The trips.
class DragonTripContent : public TownScreen {
  CONTENT(DragonTripContent);

 public:
  void Initialize() override;
};

}  // namespace kestrune
