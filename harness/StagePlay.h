#pragma once

#include "engine/scene/Routine.h"

namespace kestrune {

class Player;

// Shortcuts through the stages of a game that has booted.
namespace StagePlay {

// Loads that stage and section, and ends when its enemies stand there.
Routine GoTo(int stage, int section);
// Ends when the hero has walked into that section of the present stage.
Routine EnterSection(int section);
// Ends when a boss's introduction is over and its time runs.
Routine BossFight();
// Ends when the present stage has been left and the next one is there.
Routine NextLoad();
// All bosses of the current section.
void KillBosses();
Player& Hero();

}  // namespace StagePlay

}  // namespace kestrune
