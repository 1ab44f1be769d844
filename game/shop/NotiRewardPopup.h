#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The gift of the morning or the evening.
class NotiRewardPopup : public ContentWindow {
  CONTENT(NotiRewardPopup);

 public:
  void Initialize(int step);

 private:
  void Close() override;
};

}  // namespace kestrune
