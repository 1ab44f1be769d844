#pragma once

namespace kestrune {

// Closes whichever card of a rune is open over the battle.
void CloseRuneCards();

}  // namespace kestrune
