#pragma once

namespace kestrune {

// Whatever begins a fight, or pays for one as a sweep does, asks here first. False, with a word to the player, in the
// middle of a fight that is not the normal stage's.
bool IsFreeToFight();
// The same for what also takes the player to another place; false while a change of place is under way, too.
bool MaySetOut();

}  // namespace kestrune
