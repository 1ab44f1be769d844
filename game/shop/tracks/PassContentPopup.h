#pragma once

#include "game/shop/tracks/TrackWindow.h"

namespace kestrune {

// The five passes: stage, level, box, skill and coworker.
class PassContentPopup : public TrackWindow {
  CONTENT(PassContentPopup);

 public:
  void CheckPassNotice() { CheckDots(); }

 private:
  void Close() override;
};

}  // namespace kestrune
