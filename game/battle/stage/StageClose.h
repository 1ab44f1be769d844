#pragma once

namespace kestrune {

// The last boss of a normal stage has fallen: raises the progress, chooses the next stage or the next map of the
// rotation, and saves. Whoever leaves from now on has won.
void SettleStage();
// After the scene that follows: loads what was chosen, at once or behind the banner of a new map or the reward for the
// last stage.
void LeaveSettledStage();
// Moves the player off the default channel and asks for a review, once the first stage's boss is beaten. Whoever leaves
// before the boss's soul has spoken is moved at the start of the next stage.
void LeaveDefaultChannel();

}  // namespace kestrune
