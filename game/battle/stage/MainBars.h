#pragma once

namespace kestrune {

// The bars of the main screen around a new player's first steps.

// Off the screen, and deaf to touches.
void HideMainBars();
// Ends the opening tutorial when they have arrived.
void SlideMainBarsIn();
void SlideBlackBandsOut();

}  // namespace kestrune
