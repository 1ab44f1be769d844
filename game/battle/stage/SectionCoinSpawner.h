#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

struct CoinData {
  RECORD(CoinData);

  // The hero collects these before the fight.
  FIELD(bool, IsStartCoin, false);
  FIELD(Ref<Object>, spawnPoint);
};

// Where the coins of a section lie.
class SectionCoinSpawner : public Component {
  CONTENT(SectionCoinSpawner);

 public:
  FIELD(std::vector<CoinData>, CoinDatas);
};

}  // namespace kestrune
