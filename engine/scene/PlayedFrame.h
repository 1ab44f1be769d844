#pragma once

#include <chrono>

namespace kestrune {

class World;

// Runs one frame of a world as players get it: the seconds that the last one took move it in so many steps
// before it is shown. After a step that takes as long as the given time, as when a place is made, the rest is one: more
// would only hold up the picture.
void RunPlayedFrame(World& world, float seconds, std::chrono::nanoseconds longStep = std::chrono::nanoseconds::max());

}  // namespace kestrune
