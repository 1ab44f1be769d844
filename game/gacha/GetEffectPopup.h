#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// Presents a new class, sword or dragon.
class GetEffectPopup : public ContentWindow {
  CONTENT(GetEffectPopup);

 public:
  // Run once, when the player has closed the window.
  Action CloseAction;

  void InitializeWithClassUp();
  void InitializeWithDragonSword(int swordIdx);
  void InitializeWithDragon(int dragonIdx);

 private:
  void Close() override;
};

}  // namespace kestrune
