#pragma once

#include <vector>

#include "engine/base/Vector.h"

namespace kestrune {

class SkeletonData;

// What a body does by itself while an animation moves it: limbs bend so that they end at their goal, and loose parts
// swing behind. Worked out step after step, in the order of time.
class FollowThrough {
 public:
  explicit FollowThrough(const SkeletonData& data);

  // Marks the values of a pose that it sets.
  static void Mark(const SkeletonData& data, std::vector<bool>& values);

  // Completes a pose that stands so many seconds after the one before.
  void Apply(std::vector<float>& pose, float seconds);

 private:
  void Place(const std::vector<float>& pose, std::size_t bone);
  // Whether the space in which the bone turns is mirrored.
  bool IsMirrored(std::size_t bone) const;
  void Turn(std::vector<float>& pose, std::size_t bone, float degrees);
  void Reach(std::vector<float>& pose, std::size_t limb);
  void Swing(std::vector<float>& pose, std::size_t loose, float seconds);

  struct Swinging {
    float angle = 0, speed = 0;
    Vec2 place, velocity;
  };

  const SkeletonData& data;
  std::vector<Transform2> places;
  // Of each loose bone.
  std::vector<Swinging> swinging;
  bool isFirst = true;
};

}  // namespace kestrune
