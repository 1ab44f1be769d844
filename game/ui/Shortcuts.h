#pragma once

#include "game/ui/ContentUI.h"

namespace kestrune {

// The content windows with their container shown, ready for an Activate call.
ContentUI& ShownContentUI();

// Where the "Go" buttons lead. The caller closes its own window first; `back` runs when the player closes the new one.
void OpenHeroTab(int tab);
void OpenStoreTab(int tab, Action back = {});
// The list of dungeons, with an arrow on that one.
void OpenDungeonsAt(int dungeon, Action back = {});

}  // namespace kestrune
