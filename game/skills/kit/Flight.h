#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Moves straight toward the goal for one frame, never past it; gives the distance that is left.
float StepToward(Object& moved, Vec3 goal, float speed);
// A lob of 0.6 s.
Routine FlyInArc(Object* thrown, Vec3 goal);
// Mirrors an upright object, so that it looks at the position.
void MirrorToward(Object& mirrored, Vec3 position);

}  // namespace kestrune
