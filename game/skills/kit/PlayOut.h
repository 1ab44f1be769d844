#pragma once

#include <functional>
#include <string>

#include "game/battle/units/Player.h"

namespace kestrune {

// Plays an animation of the caster once, as a part of its routine, until it completes or another takes its place. The
// calls are made from that routine in the frame of their moment, so they may use its locals and end with it.
Routine PlayOut(Player& caster, std::string animation, std::function<void(std::string_view key)> atKey,
                std::function<void()> atCompletion);

}  // namespace kestrune
