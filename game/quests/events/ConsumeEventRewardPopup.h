#pragma once

#include "game/ui/SubPopup.h"

namespace kestrune {

class ConsumeEventPopup;

// What each band of the spend event's ranks gets. It leads back to the page of ranks.
class ConsumeEventRewardPopup : public SubPopup {
  CONTENT(ConsumeEventRewardPopup);

 public:
  FIELD(Ref<class RankRewardBands>, Bands);

  // Opens it.
  void Initialize(Ref<ConsumeEventPopup> window);

 private:
  void BindButtons() override;
  void Close() override;

  Ref<ConsumeEventPopup> popup;
};

}  // namespace kestrune
