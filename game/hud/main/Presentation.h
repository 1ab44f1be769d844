#pragma once

namespace kestrune {

// Whoever is new is looked at first: a summoned companion, a dragon, the hero in a new class. What the main screen
// celebrates meanwhile would lie over them, and waits.
bool IsPresenting();

}  // namespace kestrune
