#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The shop.
class StorePopup : public ContentWindow {
  CONTENT(StorePopup);

 public:
  OPTIONAL_FIELD(std::vector<Ref<class Button>>, CategoryBtn);

  // Run once, when the player has closed the window.
  Action BackButtonAction;

  void Initialize(Ref<ContentUI> content);
  void InitializeStoreItems();

 private:
  void Close() override;
};

}  // namespace kestrune
