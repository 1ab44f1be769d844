#pragma once

#include <cstdint>

#include "game/ui/SubPopup.h"

namespace kestrune {

class ConsumeEventPopup;

// The spend event's page of ranks. The list is kept for five minutes, unless the player's score changes.
class ConsumeEventRankPopup : public SubPopup {
  CONTENT(ConsumeEventRankPopup);

 public:
  FIELD(Ref<class RankPanel>, Panel);
  FIELD(Ref<class Button>, RewardBtn);
  FIELD(Ref<class Button>, RubyButton);

  // The list is fetched anew at its next refresh.
  bool ShouldUpdateRank = false;

  // Opens it.
  void Initialize(Ref<ConsumeEventPopup> window);

 private:
  void BindButtons() override;
  void Close() override;
  void UpdateRank();
  void UpdateRecentRank();
  void UpdateRankItems();
  void CheckDailyFreeRuby();
  void TakeRubies();

  Ref<ConsumeEventPopup> popup;
  std::int64_t lastRankUpTime = 0;
};

}  // namespace kestrune
