#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

class Player;

// The controller of the "WorldBoss" scene.
class WorldBoss : public Component {
  CONTENT(WorldBoss);

 public:
  // Nothing while the scene is not loaded.
  static WorldBoss* Instance();

  FIELD(Ref<class VirtualJoyStick>, JoyStick);
  OPTIONAL_FIELD(Ref<class WorldBossUI>, UI);
  OPTIONAL_FIELD(Ref<Object>, MyTeam);

  std::vector<Ref<Player>> EnemyList;

  // The fight uncovers the screen itself.
  void StartFight();
  // The dragon's skill button of this fight's overlay, which a totem lights.
  bool IsDragonSkillButtonShown() const;
  void ActivateDragonSkillButton();
};

}  // namespace kestrune
