#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/modes/DungeonListPopup.h"
#include "game/rules/OnScreen.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Shortcuts.h"

namespace kestrune {

void OnScreen::OpenDungeons() {
  if (!ContentUI::Instance().DungeonListPopup) return;
  ShownContentUI().ActivateDungeon({}, true);
}

void OnScreen::OpenWorldBoss() {
  Root::Instance()->HUD->WorldBossButton->Press();
}

}  // namespace kestrune
