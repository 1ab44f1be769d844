#pragma once

#include "engine/scene/Object.h"
#include "engine/scene/Routine.h"

namespace kestrune {

// How the townsfolk move: in real time, and in the units of their parent, so the same on a map and in a window.

// One frame's step towards the goal; true once the object is there.
bool StepTowards(Object& object, Vec2 goal, float speed);
// Mirrors a figure, which is drawn looking to the right.
void Face(Object& figure, bool right);
// Where a marker stands, in the units of the walker's parent.
Vec2 PositionFor(const Object& walker, const Object& marker);
// Faces the goal and walks until it is there; takes a frame at least.
Routine WalkTo(Ref<Object> walker, Vec2 goal, float speed);

}  // namespace kestrune
