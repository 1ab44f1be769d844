#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Opens the screens of the town's buildings.
class TownContent : public Component {
  CONTENT(TownContent);

 public:
  void ActivateLab();
  void ActivateDragonTrip();
  void ActivateFarm();
  void ActivateFishing();
  void CloseAllContent();
};

}  // namespace kestrune
