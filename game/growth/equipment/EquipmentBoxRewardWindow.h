#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// What the opened boxes held.
class EquipmentBoxRewardWindow : public ContentWindow {
  CONTENT(EquipmentBoxRewardWindow);

 public:
  // Run once, when the player has closed the window.
  Action CloseAction;

  void Initialize(double equipmentGold, double salesGold);

 private:
  void Close() override;
};

}  // namespace kestrune
