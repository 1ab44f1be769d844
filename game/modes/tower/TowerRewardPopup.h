#pragma once

#include "game/ui/SubPopup.h"

namespace kestrune {

// What each band of ranks gets at the end of the season.
class TowerRewardPopup : public SubPopup {
  CONTENT(TowerRewardPopup);

 public:
  FIELD(Ref<class RankRewardBands>, Bands);

 private:
  void BindButtons() override;
};

}  // namespace kestrune
