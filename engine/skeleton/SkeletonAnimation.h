#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

#include "engine/skeleton/Motion.h"

namespace kestrune {

class SkeletonData;

// One named movement of a skeleton with its event keys.
class SkeletonAnimation {
 public:
  struct Event {
    float time;
    std::string name;
  };
  // Which of the pose's values moves, from where, and whether the motion multiplies it instead of being added.
  struct Channel {
    std::uint16_t value;
    enum class Effect { Add, Multiply, Widen, Set } effect;
    Motion motion;
    // Seconds by which it runs before the others in a loop.
    float ahead = 0;
  };

  std::string name;
  float seconds = 0;
  // As its keys count time; it may be played faster than written.
  float length = 0;
  // Passes through the motions of a loop in one animation.
  int times = 1;
  bool loop = false;
  // In the order of their time.
  std::vector<Event> events;
  std::vector<Channel> channels;

  // Writes the values that move at this time into a pose.
  void Pose(const SkeletonData& data, float time, float* values) const;

 private:
  // All that moves, at even steps, so that posing is a plain mix of two rows. Worked out at the first use.
  void Bake(const SkeletonData& data) const;
  void PoseAsWritten(float time, std::vector<float>& pose) const;
  static constexpr float StepsPerSecond = 60;
  mutable std::vector<std::uint16_t> moved;
  mutable std::vector<float> rows;
  mutable int steps = 0;
};

}  // namespace kestrune
