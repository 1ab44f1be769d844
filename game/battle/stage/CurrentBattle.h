#pragma once

#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"

namespace kestrune {

// Short names for the sources that script a battle, where there always is one.
namespace CurrentBattle {

inline StageManager& Stage() {
  return *StageManager::Instance();
}

inline StageUI& Overlay() {
  return *Root::Instance()->HUD->StageUI;
}

}  // namespace CurrentBattle

}  // namespace kestrune
