#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The choice of a dish before a battle.
class DishSelectPopup : public ContentWindow {
  CONTENT(DishSelectPopup);

 public:
  void Initialize(Ref<ContentUI> content);

 private:
  void Close() override;
};

}  // namespace kestrune
