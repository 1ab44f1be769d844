#pragma once

namespace kestrune {

// True while summoned cards, a new dragon, sword or class are presented. The level-up effect of the main screen would
// cover them, so it waits.
bool IsPresenting();

}  // namespace kestrune
