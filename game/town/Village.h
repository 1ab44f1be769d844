#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The controller of the "Village" scene, which holds the town map and the guild map.
class Village : public Component {
  CONTENT(Village);

 public:
  // Null while the scene is not loaded.
  static Village* Instance();

  FIELD(Ref<class TownMap>, TownMap);
  FIELD(Ref<class GuildMap>, GuildMap);
  FIELD(Ref<class Template>, TownPlayer);
  FIELD(Ref<Object>, NoguildAnim);
  FIELD(Ref<Object>, NoguildDot);
  FIELD(Ref<Object>, NoguildSpawnPoint);
  FIELD(Ref<Object>, GuildPlayerSpawnPoint);
  FIELD(Ref<Object>, TownPlayerSpawnPoint);

  // The hero's avatar.
  Ref<class VillagePlayer> player;

  void ActivateTown();
  void ActivateGuild();
  void ActivateNoguildDot(bool show);

 private:
  // Puts the hero's avatar on that map, whose collider then bounds the camera.
  void SpawnTownPlayer(Object& map, float size);
  Ref<Object> TutorialSpawnPoint() const;
};

}  // namespace kestrune
