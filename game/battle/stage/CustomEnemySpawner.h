#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

// One enemy of a wave.
struct SpawnData {
  RECORD(SpawnData);

  FIELD(Ref<Object>, spawnPoint);
  FIELD(int, EnemyCID);
  FIELD(bool, IsBoss, false);
  FIELD(Ref<class Template>, EnemyPrefab);
  // In a guild dungeon it sleeps until so many barricades have fallen.
  FIELD(int, GuildDungeonStep);
};

// One wave of a section.
class CustomEnemySpawner : public Component {
  CONTENT(CustomEnemySpawner);

 public:
  FIELD(std::vector<struct SpawnData>, SpawnData);
  // On the first wave of an endless section: its common enemy and two rarer ones.
  FIELD(std::vector<struct SpawnData>, InfinitSpawnData);
};

}  // namespace kestrune
