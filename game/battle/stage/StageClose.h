#pragma once

namespace kestrune {

// The last boss of a normal stage has fallen: raises the progress, chooses the next stage or the next map of the
// rotation, and saves. Whoever leaves from now on has won.
void SettleStage();
// After the scene that follows: loads what was chosen, at once or behind the banner of a new map or the reward for the
// last stage.
void LeaveSettledStage();
// The first stage's boss moves a player off the default channel; a moment for a review, too. Who was gone before its
// soul had spoken moves at the next stage's start.
void LeaveDefaultChannel();

}  // namespace kestrune
