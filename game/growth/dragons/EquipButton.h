#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/ui/Widgets.h"

namespace kestrune {

// The button under a dragon or a sword: grey while it is locked, red while it is in use.
inline void ShowEquipButton(Button& button, Label& text, bool isLocked, bool inUse) {
  constexpr int EquipText = 90105, InUseText = 90033;
  SetButtonSprite(button, isLocked ? GrayButton : inUse ? RedButton : BlueButton);
  text.SetText(LocalizedText(!isLocked && inUse ? InUseText : EquipText));
}

}  // namespace kestrune
