#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The dragon window: levels, training, relics, the sword and its runes.
class DragonPopup : public ContentWindow {
  CONTENT(DragonPopup);

 public:
  OPTIONAL_FIELD(std::vector<Ref<class Button>>, CategoryBtns);

  void Initialize(int idx);

 private:
  void Close() override;
};

}  // namespace kestrune
