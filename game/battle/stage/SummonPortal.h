#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

struct SummonEnemyList {
  RECORD(SummonEnemyList);

  FIELD(std::vector<int>, SummonList);
};

// Lets a unit call enemies out of itself while the hero fights in its section.
class SummonPortal : public Component {
  CONTENT(SummonPortal);

 public:
  // Seconds between two summons, and until the next.
  FIELD(float, CoolDown, 5);
  FIELD(float, CoolDownTime, 5);
  // Whom it may call, by the index of the map and of the dungeon.
  FIELD(std::vector<SummonEnemyList>, EnemyList);
  FIELD(std::vector<SummonEnemyList>, DungeonEnemyList);
  FIELD(Ref<Object>, SpawnPos);
  OPTIONAL_FIELD(Ref<class Template>, SummonFx);
  FIELD(int, MaxSummonCount, 10);

  bool CanSummon() const;
  void SummonEnemy();
  int GetRemainedEnemyCount() const { return MaxSummonCount - summonCount; }
  void SetMaxSummonCount(int count);

  void OnCreate() override;
  void OnFrame() override;

 private:
  Ref<class Player> player;
  int summonCount = 0;
};

}  // namespace kestrune
