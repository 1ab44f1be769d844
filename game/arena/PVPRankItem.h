#pragma once

#include "game/arena/ranking/RankRow.h"

namespace kestrune {

// A row of the arena's rank list. It shows "0" for no score.
class PVPRankItem : public RankRow {
  CONTENT(PVPRankItem);

 protected:
  std::string ScoreText(const PlayerRankData& player) const override;
};

// One of the best of a league: always with a medal and the score.
class PVPLeagueRankItem : public RankRow {
  CONTENT(PVPLeagueRankItem);

 protected:
  void SetRank(int rank) override;
  std::string ScoreText(const PlayerRankData& player) const override;
};

// The icon and the name of a league.
class PVPLeagueTitle : public Component {
  CONTENT(PVPLeagueTitle);

 public:
  FIELD(Ref<class Image>, LeagueIcon);
  FIELD(Ref<class Label>, Title);

  // Blank for a league that the table lacks.
  void SetTitle(int league);
};

class PVPRankInfo& ArenaRanks();

}  // namespace kestrune
