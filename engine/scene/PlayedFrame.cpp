/*
 * Splits a frame's time into steps, timing each to choose the size of the next.
 */
#include "engine/scene/PlayedFrame.h"

#include "engine/scene/World.h"

namespace kestrune {

void RunPlayedFrame(World& world, float seconds, std::chrono::nanoseconds longStep) {
  using Clock = std::chrono::steady_clock;
  static Clock::duration lastStep{};
  do {
    const float part = lastStep < longStep ? seconds / float(World::StepsIn(seconds)) : seconds;
    const auto start = Clock::now();
    world.Move(part);
    lastStep = Clock::now() - start;
    // With one step left, part equals seconds, so the remainder is exactly zero.
    seconds -= part;
  } while (seconds > 0);
  world.Show();
}

}  // namespace kestrune
