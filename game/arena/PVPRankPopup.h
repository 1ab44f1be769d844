#pragma once

#include "game/arena/PVPRankItem.h"
#include "game/arena/ranking/RankPanel.h"
#include "game/ui/SubPopup.h"

namespace kestrune {

// The arena's rank list, and the best of each league. It shows what the lobby has loaded.
class PVPRankPopup : public SubPopup {
  CONTENT(PVPRankPopup);

 public:
  FIELD(Ref<class Button>, RankBtn);
  FIELD(Ref<class Button>, LeagueBtn);
  FIELD(Ref<RankPanel>, RankGroup);
  FIELD(Ref<PVPLeagueTitle>, MyLeague);
  FIELD(Ref<Object>, LeagueGroup);
  FIELD(Ref<class ScrollView>, perLeagueScroll);
  // Shown while all leagues are empty.
  FIELD(Ref<Object>, NoLeague);
  FIELD(Ref<Template>, LeagueTitleObj);
  FIELD(Ref<Template>, LeagueRankItemObj);
  // Headings and rows, from the top.
  std::vector<Ref<Object>> LeagueItems;

  void Initialize();

 private:
  void BindButtons() override;
  void InitRank();
  void InitTopRankersPerLeague();
};

}  // namespace kestrune
