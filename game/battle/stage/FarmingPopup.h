#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// What the hero has picked up in battle, to be collected.
class FarmingPopup : public ContentWindow {
  CONTENT(FarmingPopup);

 public:
  void Initialize();

 private:
  void Close() override;
};

}  // namespace kestrune
