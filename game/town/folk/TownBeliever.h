#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

// Sends one worshipper after another along a path, from the moment it is shown.
class TownBelieverSpawner : public Component {
  CONTENT(TownBelieverSpawner);

 public:
  FIELD(std::vector<Ref<Object>>, Points);
  FIELD(Ref<class Template>, TownBelieverPrefab);
  FIELD(std::string, MoveAnim, "move");
  // The point at which they leave their offering.
  FIELD(int, AnimChangeIdx);
  FIELD(float, Spawntime, 3);

  void OnShow() override { StartRoutine(Spawn()); }

 private:
  Routine Spawn();
};

// Walks its spawner's path once, and returns to the pool.
class TownBeliever : public Component {
  CONTENT(TownBeliever);

 public:
  FIELD(float, MoveSpeed, 1);
  FIELD(Ref<class Skeleton>, Anim);

  void StartMove(Ref<TownBelieverSpawner> spawner) { StartRoutine(Walk(spawner)); }

 private:
  Routine Walk(Ref<TownBelieverSpawner> spawner);
};

}  // namespace kestrune
