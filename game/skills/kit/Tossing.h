#pragma once

#include "engine/tween/Tween.h"
#include "game/battle/units/Player.h"

namespace kestrune {

// Pushes the unit so far, or up to the wall or closed gate on its way.
Tween Shove(Player& unit, Vec3 way, float seconds);
// Shakes the unit about its feet; it stands upright afterwards.
Tween Tumble(Player& unit, float seconds);
// Scales the unit to a multiple of its size. It keeps its facing.
Tween ScaleTo(Player& unit, float factor, float seconds);
// A flight of 1.8 s, to a point up to 4.5 units aside.
void Launch(Player& unit, float jumpPower);
// Stuns and launches whoever is not in the air already, casting, immovable or a boss.
void KnockIntoTheAir(Player& unit, float jumpPower);
// Stars that follow the unit for so long.
void ShowStunned(const Ref<Template>& stars, const Player& unit, float seconds, float scale = 1);

}  // namespace kestrune
