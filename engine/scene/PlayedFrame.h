#pragma once

#include <chrono>

namespace kestrune {

class World;

// Runs one frame of a world as players get it: moves the world by the seconds that the last frame took, in as many
// steps as World::StepsIn tells, and shows it once. After a step that took `longStep` or more, as when a scene is made,
// all the rest is one step, because several would only delay the picture. If that was the last step of its frame, the
// whole next frame is one step.
void RunPlayedFrame(World& world, float seconds, std::chrono::nanoseconds longStep = std::chrono::nanoseconds::max());

}  // namespace kestrune
