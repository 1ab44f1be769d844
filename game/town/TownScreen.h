#pragma once

#include <cstdint>

#include "game/ui/SubPopup.h"

namespace kestrune {

// What the screens of the town's buildings have in common: closing one closes the town's window.
class TownScreen : public SubPopup {
  CONTENT(TownScreen);

 public:
  // Fills the screen at each opening.
  virtual void Initialize() = 0;

  void OnFrame() override;

 protected:
  // Once for each second of the game's clock, and only while the screen is shown.
  virtual void OnTick() {}
  void Close() override;

 private:
  std::int64_t lastTick = 0;
};

}  // namespace kestrune
