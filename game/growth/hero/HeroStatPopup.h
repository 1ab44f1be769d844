#pragma once

#include <vector>

#include "game/ui/ContentWindow.h"

namespace kestrune {

// All stats of the own hero, or of another player's.
class HeroStatPopup : public ContentWindow {
  CONTENT(HeroStatPopup);

 public:
  void Initialize();
  void Initialize(const std::vector<double>& stats, int currDragonIdx, int dragonLevel);

 private:
  void Close() override;
};

}  // namespace kestrune
