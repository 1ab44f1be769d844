#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/growth/hero/Costumes.h"

// Parts for a lobby in which figures walk about. No scene or template uses them at present.

namespace kestrune {

class WorldBossBattleRankItem : public Component {
  CONTENT(WorldBossBattleRankItem);
};

class LobbyPlayerSet : public Component {
  CONTENT(LobbyPlayerSet);
};

struct LobbyPlayerSetting {
  int Level = 0;
  std::string Nickname;
  std::vector<CustomSetting> CustomSets;
  Ref<Object> SpawnPos;
};

// Walks after another object.
class LobbyFollower : public Component {
  CONTENT(LobbyFollower);

 public:
  // It hurries while it is farther behind than the first distance, and strolls within the second.
  FIELD(float, FollowerChaseDist, 3);
  FIELD(float, FollowerReleaseDist, 2.2f);
  OPTIONAL_FIELD(Ref<Object>, FollowTarget);

  void AddFollowerFirstPos();
  // One frame of the way.
  void MoveAsFollower();

 private:
  // Where FollowTarget went, newest first.
  std::vector<Vec3> followerPos;
};

}  // namespace kestrune
