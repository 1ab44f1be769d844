#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The interface of the "WorldBoss" scene.
class WorldBossUI : public Component {
  CONTENT(WorldBossUI);

 public:
  FIELD(Ref<class BattleUI>, BattleUI);
};

}  // namespace kestrune
