#pragma once

#include <cstdint>

#include "game/ui/ContentWindow.h"

namespace kestrune {

// A window that follows the game's clock, and so the daily reset, for as long as it is shown.
class ClockWindow : public ContentWindow {
  CONTENT(ClockWindow);

 public:
  void OnFrame() override;

 protected:
  virtual void OnSecond() = 0;

 private:
  std::int64_t shownAt = 0;
};

}  // namespace kestrune
