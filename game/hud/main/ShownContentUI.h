#pragma once

#include "game/ui/ContentUI.h"

namespace kestrune {

// The content windows with their container shown, ready for an Activate call.
inline ContentUI& ShownContentUI() {
  ContentUI& windows = ContentUI::Instance();
  windows.object->Show();
  return windows;
}

}  // namespace kestrune
