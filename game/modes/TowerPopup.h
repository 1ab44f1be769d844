#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The lobby of the infinity tower.
class TowerPopup : public ContentWindow {
  CONTENT(TowerPopup);

 public:
  OPTIONAL_FIELD(Ref<class Button>, ShopBtn);

  void Initialize(Ref<ContentUI> content);

 private:
  void Close() override;
};

}  // namespace kestrune
