#pragma once

#include <vector>

#include "engine/scene/Ref.h"

namespace kestrune {

class Button;

// The buttons of the interface, as a player sees them.
namespace ScreenButtons {

// Shown, switched on and not covered.
bool CanTouch(const Button& button);
// Those that can be touched, now or after scrolling their list. Those in front come first.
std::vector<Ref<Button>> InReach();
// It bears a red dot with no sign inside, or the mark of what is new. The dots of other buttons within it do not count.
bool HasDot(const Button& button);
// Code or content has given it something to do beyond the click sound.
bool HasListener(const Button& button);

}  // namespace ScreenButtons

}  // namespace kestrune
