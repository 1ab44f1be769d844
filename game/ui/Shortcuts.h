#pragma once

#include "engine/scene/Event.h"

namespace kestrune {

class ContentUI;
enum class AccerateTimeType : int;

// The content windows with their container shown, ready for an Activate call.
ContentUI& ShownContentUI();

// Where the "Go" buttons lead. The caller closes its own window first; `back` runs when the player closes the new one.
void OpenHeroTab(int tab);
void OpenStoreTab(int tab, Action back = {});
// Opens the list of dungeons with an arrow on `dungeon`.
void OpenDungeonsAt(int dungeon, Action back = {});
// Where the shop sells acceleration tickets. Closing it leads back to the timer that needed them.
void OpenTicketShop(AccerateTimeType timer);

}  // namespace kestrune
