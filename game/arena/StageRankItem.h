#pragma once

#include "game/arena/ranking/RankRow.h"

namespace kestrune {

// A row of the stage ranking, with the player's skills.
class StageRankItem : public RankRow {
  CONTENT(StageRankItem);

 public:
  FIELD(std::vector<Ref<class Image>>, SkillImage);

  void Initialize(const TeamRankData& player);
};

// A row of the kill ranking: the score is written in its short form.
class KillRankItem : public StageRankItem {
  CONTENT(KillRankItem);

 protected:
  std::string ScoreText(const PlayerRankData& player) const override;
};

}  // namespace kestrune
