#pragma once

#include "game/town/TownScreen.h"

namespace kestrune {

// The temple.
class TempleContent : public TownScreen {
  CONTENT(TempleContent);

 public:
  void Initialize() override;
};

}  // namespace kestrune
