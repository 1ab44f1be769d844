#include "game/hud/overlay/RuneCards.h"

#include "game/hud/StageUIFusionRuneInfo.h"
#include "game/hud/StageUISwordRuneInfo.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

void CloseRuneCards() {
  ContentUI& windows = ContentUI::Instance();
  if (windows.StageUIFusionRuneInfo) windows.DeactivateFusionRuneInfo();
  if (windows.StageUISwordRuneInfo) windows.DeactivateSwordRuneInfo();
}

}  // namespace kestrune
