#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The result of a floor of the tower.
class TowerFloorResult : public Component {
  CONTENT(TowerFloorResult);
};

}  // namespace kestrune
