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
  // One value of the pose, and what a motion does to it. Widen makes it larger as the motion gets smaller: what is
  // squashed gets wider.
  struct Channel {
    std::uint16_t value;
    enum class Effect { Add, Multiply, Widen, Set } effect;
    Motion motion;
    // Seconds by which it runs before the others in a loop.
    float ahead = 0;
  };

  std::string name;
  float seconds = 0;
  // Seconds of one pass as the keys count them; `seconds` is how long the animation plays.
  float length = 0;
  // How often a loop passes through its motions in `seconds`.
  int times = 1;
  bool loop = false;
  // In the order of their time.
  std::vector<Event> events;
  std::vector<Channel> channels;

  // Writes the values that move at this time into a pose.
  void Pose(const SkeletonData& data, float time, float* values) const;

 private:
  // Works out the values that move, at even steps, so that posing is a plain mix of two rows. The first use starts it.
  void Bake(const SkeletonData& data) const;
  void PoseAsWritten(float time, std::vector<float>& pose) const;
  static constexpr float StepsPerSecond = 60;
  mutable std::vector<std::uint16_t> moved;
  mutable std::vector<float> rows;
  mutable int steps = 0;
};

}  // namespace kestrune
