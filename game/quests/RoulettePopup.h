#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The roulette with its quests and packages.
class RoulettePopup : public ContentWindow {
  CONTENT(RoulettePopup);

 public:
  OPTIONAL_FIELD(Ref<class Button>, PackageBtn);

  void Initilalize(Ref<ContentUI> content);

 private:
  void Close() override;
};

}  // namespace kestrune
