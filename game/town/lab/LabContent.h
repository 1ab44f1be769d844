#pragma once

#include "game/town/TownScreen.h"

namespace kestrune {

// The lab.
class LabContent : public TownScreen {
  CONTENT(LabContent);

 public:
  void Initialize() override;
};

}  // namespace kestrune
