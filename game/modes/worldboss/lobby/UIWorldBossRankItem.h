#pragma once

#include "game/arena/ranking/RankRow.h"

namespace kestrune {

// A player of the world boss's lists, with the dragons of the deck.
class UIWorldBossRankItem : public RankRow {
  CONTENT(UIWorldBossRankItem);

 public:
  FIELD(std::vector<Ref<class Image>>, DragonImage);

  void Initialize(const WorldBossRankData& rankData);
};

}  // namespace kestrune
