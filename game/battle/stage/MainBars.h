#pragma once

namespace kestrune {

// The bars of the main screen, which are hidden during a new player's first steps.

// Puts the bars off the screen, where they take no touches.
void HideMainBars();
// Ends the opening tutorial when the bars have arrived.
void SlideMainBarsIn();
void SlideBlackBandsOut();

}  // namespace kestrune
