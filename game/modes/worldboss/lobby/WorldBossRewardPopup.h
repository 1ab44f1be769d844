#pragma once

#include "game/ui/SubPopup.h"

namespace kestrune {

// What the weekly ranks pay. The server sends it by mail.
class WorldBossRewardPopup : public SubPopup {
  CONTENT(WorldBossRewardPopup);

 public:
  FIELD(Ref<class RankRewardBands>, Bands);

 private:
  void BindButtons() override;
};

// Tells of the damage that all players deal together. Its template holds everything that it shows.
class WorldBossServerRewardPopup : public SubPopup {
  CONTENT(WorldBossServerRewardPopup);
};

}  // namespace kestrune
