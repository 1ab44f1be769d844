#pragma once

#include "game/gacha/boxes/BoxStore.h"

namespace kestrune {

// The shop's tab of jewel boxes.
class JewelStore : public BoxStore {
  CONTENT(JewelStore);

 public:
  // The next opening of the tab guides the player to the lowest box.
  FIELD(bool, IsOnJewelTutorial, false);

  void Initialize();

  void OnCreate() override;

 private:
  void CheckStoreDot() override;
  Routine TutorialRoutine();
};

}  // namespace kestrune
