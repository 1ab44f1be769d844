#pragma once

#include "game/gacha/boxes/BoxStore.h"

namespace kestrune {

// The shop's tab of rune boxes. Opened during a tutorial, it guides the player to the lowest box.
class RuneStore : public BoxStore {
  CONTENT(RuneStore);

 public:
  void Initialize();

  void OnCreate() override;

 private:
  void CheckStoreDot() override;
  Routine GachaTutorialRoutine();
};

}  // namespace kestrune
