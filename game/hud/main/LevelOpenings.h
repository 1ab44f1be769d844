#pragma once

namespace kestrune {

class HUD;

// When the town opens: tells what the player's level and dragons have opened there before.
void AnnounceTownContents(HUD& hud);

// When the default channel is left: opens what the player's level would have opened there before.
void OpenChannelContents(HUD& hud);

}  // namespace kestrune
