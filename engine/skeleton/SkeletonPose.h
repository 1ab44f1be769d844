#pragma once

#include <vector>

#include "engine/base/Vector.h"

namespace kestrune {

class SkeletonAnimation;
class SkeletonData;

// Where the bones of one figure are.
class SkeletonPose {
 public:
  // As the author left the figure.
  void Rest(const SkeletonData& data);
  bool IsEmpty() const { return values.empty(); }
  // The rest with an animation at this time laid over it.
  void Pose(const SkeletonData& data, const SkeletonAnimation* animation, float time);
  // Keeps the present pose and passes from it into what comes.
  void StartBlend() { former = values; }
  void Blend(const SkeletonData& data, float share);
  // Works out the bones in the space that the transform leads to.
  void Place(const SkeletonData& data, const Transform2& toSpace);

  const std::vector<Transform2>& Bones() const { return bones; }
  float Alpha(const SkeletonData& data, std::size_t slot) const;

 private:
  std::vector<float> values, former;
  std::vector<Transform2> bones;
};

}  // namespace kestrune
