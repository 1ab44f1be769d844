#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The shop.
class StorePopup : public ContentWindow {
  CONTENT(StorePopup);

 public:
  // Run once, when the player has closed the window.
  Action BackButtonAction;

  void Initialize(Ref<ContentUI> content);
  void InitializeStoreItems();

 private:
  void Close() override;
};

}  // namespace kestrune
