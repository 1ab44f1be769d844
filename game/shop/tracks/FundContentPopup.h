#pragma once

#include "game/shop/tracks/TrackWindow.h"

namespace kestrune {

// The three funds: rubies, boxes and dragon fruit.
class FundContentPopup : public TrackWindow {
  CONTENT(FundContentPopup);

 public:
  void CheckFundNotice() { CheckDots(); }

 private:
  void Close() override;
};

}  // namespace kestrune
