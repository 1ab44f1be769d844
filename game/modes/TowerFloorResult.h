#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The result of a floor of the tower.
class TowerFloorResult : public Component {
  CONTENT(TowerFloorResult);

 public:
  void Initialize();
  // Also grants the rewards of the floor.
  void ActivateWin(int floor);
  void ActivateLose(int floor);
};

}  // namespace kestrune
