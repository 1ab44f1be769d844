#pragma once

#include "game/ui/SubPopup.h"

namespace kestrune {

// The season's ranks, as the lobby last got them.
class TowerRankPopup : public SubPopup {
  CONTENT(TowerRankPopup);

 public:
  FIELD(Ref<class RankPanel>, Panel);

  // Opens it.
  void Initialize();
};

}  // namespace kestrune
