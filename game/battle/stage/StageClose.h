#pragma once

namespace kestrune {

// After the boss of a normal stage: raises the progress, chooses the next stage or the next map of the rotation, and
// loads it, at once or behind the banner of a new map or the reward for the last stage.
void CloseStage();

}  // namespace kestrune
