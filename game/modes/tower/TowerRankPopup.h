#pragma once

#include <vector>

#include "game/growth/SubPopup.h"

namespace kestrune {

// The season's ranks, as the lobby last got them.
class TowerRankPopup : public SubPopup {
  CONTENT(TowerRankPopup);

 public:
  FIELD(std::vector<Ref<class TopRank>>, TopRankers);
  FIELD(Ref<class RankListView>, RankItems);
  FIELD(Ref<class TowerRankItem>, MyRankItem);

  // Opens it.
  void Initialize();
};

}  // namespace kestrune
