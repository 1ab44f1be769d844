#pragma once

#include "engine/base/Vector.h"

namespace kestrune {

class Player;

Vec3 PositionOf(const Player& unit);
float DistanceBetween(const Player& a, const Player& b);
// (1, 0, 0) or (-1, 0, 0).
Vec3 FacingOf(const Player& unit);

// The place that the unit reaches when it is pushed that way: walls and closed gates stop it. A tween or a routine that
// moved it farther would show it behind them until its agent takes it back.
Vec3 PushedBy(const Player& unit, Vec3 way);
// Whether no wall, closed gate or barricade would stop the unit on that way. Small things beside the way do not count.
bool IsOpenWay(const Player& unit, Vec3 way);

// Angles are in degrees: 0 is right, 90 is up.
Vec3 AtAngle(float degrees);
float AngleOf(Vec3 direction);
// At a whole angle from 0 to 359.
Vec3 RandomDirection();
// The cosine of one random angle and the sine of another: anywhere in a square, mostly near its edges.
Vec3 RandomInSquare();
// Of length 1; the fallback where the two points coincide.
Vec3 Direction(Vec3 from, Vec3 to, Vec3 fallback = {});

// Nearer than the reach and at most so many degrees beside the aim. The apex itself is outside.
bool IsInCone(Vec3 apex, Vec3 aim, Vec3 point, float reach, float halfAngle);
// Walkable ground between radius - 2 and radius from the centre; the centre when 32 tries find none.
Vec3 NavPointOnRing(Vec3 center, float radius);

// What this frame adds to a value that grows by that amount in each of 60 frames a second.
float PerFrame(float amount);

}  // namespace kestrune
