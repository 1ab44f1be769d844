#pragma once

#include "game/arena/ranking/RankRow.h"

namespace kestrune {

// One climber of the season. The score is a floor.
class TowerRankItem : public RankRow {
  CONTENT(TowerRankItem);

 private:
  std::string ScoreText(const PlayerRankData& player) const override;
};

}  // namespace kestrune
