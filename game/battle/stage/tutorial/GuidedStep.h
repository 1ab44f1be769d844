#pragma once

#include "engine/scene/Routine.h"
#include "game/data/Tutorial.h"

namespace kestrune {

// Stops the player's side, waits until no window is open, brings in the guide and leads the player through the step.
Routine GuideThrough(Tutorial step);

// Opens the offer of a companion, for 28 days. It comes together with the summons.
void StartCharacterOffer();

// The end of every guided step.
void ResumeBattle();

// For a guide that nobody has touched for long: the hero walks on. The step comes again later, unless the player has
// begun to follow it.
void WithdrawGuide();

// Closes every window and dialog.
void ClearScreenForGuide();

}  // namespace kestrune
