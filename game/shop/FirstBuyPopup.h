#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The offers for a first purchase.
class FirstBuyPopup : public ContentWindow {
  CONTENT(FirstBuyPopup);

 public:
  // Run once, when the player has closed the window.
  Action OnCloseAction;

  void Initialize(Ref<ContentUI> content);
  void InitWithCharacter(int productID);
  void InitWithDragon(int productID);
  void InitWithSlotUpgrade(int productID);

 private:
  void Close() override;
};

}  // namespace kestrune
