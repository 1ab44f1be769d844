#pragma once

#include <vector>

#include "engine/scene/Class.h"
#include "game/data/HeroClass.h"
#include "game/growth/hero/Costumes.h"

namespace kestrune {

// A hero with a team that content sets up as an opponent.
struct PVPSet {
  RECORD(PVPSet);

  // Ids of coworkers and of skills.
  FIELD(std::vector<int>, Pets);
  FIELD(std::vector<int>, Skills);
  FIELD(int, Dragon, -1);
  FIELD(std::vector<CustomSetting>, CustomSets);
  FIELD(enum HeroClass, HeroClass);
  // In a guild dungeon: the character rows that give hero and dragon their strength.
  FIELD(int, EnemyHeroCharKey);
  FIELD(int, EnemyDragonCharKey);
};

}  // namespace kestrune
