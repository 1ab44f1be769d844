#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The roulette with its quests and packages.
class RoulettePopup : public ContentWindow {
  CONTENT(RoulettePopup);

 public:
  void Initilalize(Ref<ContentUI> content);

 private:
  void Close() override;
};

}  // namespace kestrune
