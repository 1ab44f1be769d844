#pragma once

namespace kestrune {

class HUD;

// When the town opens: tells what the player's level and dragons have opened there before.
void AnnounceTownContents(HUD& hud);

}  // namespace kestrune
