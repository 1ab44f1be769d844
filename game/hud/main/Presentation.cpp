#include "game/hud/main/Presentation.h"

#include "game/gacha/GachaPopup.h"
#include "game/gacha/GetEffectPopup.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

bool IsPresenting() {
  const ContentUI& windows = ContentUI::Instance();
  const auto covers = [](const auto& window) { return window && window->object->IsShownInTree(); };
  return covers(windows.GetEffectPopup) || covers(windows.GachaPopup);
}

}  // namespace kestrune
