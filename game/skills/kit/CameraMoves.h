#pragma once

#include "game/skills/kit/Guards.h"

namespace kestrune {

// The camera closes in on whom it follows, without any slack, until the guard ends.
[[nodiscard]] Finally CloseUp(float ratio);
// The same for the player's own hero, and nothing for any other caster.
[[nodiscard]] Finally CloseUpOn(const Player& caster);
// EndCloseUp gives back the slack and the usual view, EndZoom only the view.
void EndCloseUp();
void EndZoom();
// A wider view, which ordinary zooms do not change.
[[nodiscard]] Finally HoldFarView();

}  // namespace kestrune
