#pragma once

#include <string>
#include <vector>

#include "game/ui/ContentWindow.h"

namespace kestrune {

// One card that has risen.
struct UpgradeData {
  int PrevLevel = 0, UpgradeLevel = 0, Grade = 0;
  std::string SpriteName;
};

// The cards that have risen together.
class UpgradeAllPopup : public ContentWindow {
  CONTENT(UpgradeAllPopup);

 public:
  // Run once, when the player has closed the window.
  Action CloseAction, CombatPowerAlertAction;

  void Initialize(const std::vector<UpgradeData>& upgradeDatas);

 private:
  void Close() override;
};

}  // namespace kestrune
