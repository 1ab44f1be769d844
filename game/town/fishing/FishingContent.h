#pragma once

#include "game/town/TownScreen.h"

namespace kestrune {

// The pond with its fisher.
class FishingContent : public TownScreen {
  CONTENT(FishingContent);

 public:
  void Initialize() override;
};

}  // namespace kestrune
