#include "game/app/boot/ReturnToBoot.h"

#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

void ReturnToBoot() {
  Root::Instance()->LoadSplash([] {
    HUD& hud = *Root::Instance()->HUD;
    hud.TransparentGameUI(true);
    hud.StageContent->Hide();
    hud.ContentUI->object->Hide();
    hud.ContentUI->CloseAllContent();
  });
}

}  // namespace kestrune
