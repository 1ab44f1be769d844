#pragma once

#include <string_view>

#include "game/battle/units/Player.h"

namespace kestrune::ai {

constexpr float DashRange = 8, DashFactor = 2.5f;

// Sends the unit there along the navigation mesh. Its agent then walks on by itself, but may be told again. Followers,
// and units that have no way on the mesh, go straight, by one frame at each call.
void WalkTo(Player& unit, Vec3 place, float speed);
// A step that moved its unit ends: the agent forgets where it was sent.
void ForgetWay(Player& unit);
// Heroes leave a streak behind while they dash, and are heard when they walk.
void ShowSteps(Player& unit, bool dashes);
// An enemy that sets out lets the player know.
void AnnounceAttack(Player& unit);

}  // namespace kestrune::ai
