#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The controller of the "Village" scene, which holds the town map and the guild map.
class Village : public Component {
  CONTENT(Village);

 public:
  // Nothing while the scene is not loaded.
  static Village* Instance();

  FIELD(Ref<Object>, TownMap);
  FIELD(Ref<class GuildMap>, GuildMap);
  FIELD(Ref<Object>, NoguildDot);

  // The hero's avatar.
  Ref<class VillagePlayer> player;

  void ActivateTown();
  void ActivateGuild();
  void ActivateNoguildDot(bool show);
};

}  // namespace kestrune
