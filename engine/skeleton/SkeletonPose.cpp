/*
 * Holds the numbers of one figure's pose and turns them into bone transforms. Pose fills the
 * values, Blend may then draw them back towards those kept by StartBlend, and Place has to follow
 * before the bones are read.
 */
#include "engine/skeleton/SkeletonPose.h"

#include <cmath>

#include "engine/skeleton/SkeletonData.h"

namespace kestrune {

void SkeletonPose::Rest(const SkeletonData& data) {
  values = data.rest;
}

void SkeletonPose::Pose(const SkeletonData& data, const SkeletonAnimation* animation, float time) {
  // Everything is reset first, because the animation writes only the values it moves.
  values.assign(data.rest.begin(), data.rest.end());
  if (animation) animation->Pose(data, time, values.data());
}

void SkeletonPose::Blend(const SkeletonData& data, float share) {
  // Nothing was kept, or it came from a figure of another size.
  if (former.size() != values.size()) return;
  const std::size_t turns = data.bones.size() * SkeletonData::BoneValues;
  for (std::size_t i = 0; i < values.size(); ++i) {
    float way = values[i] - former[i];
    // An arm that swung all around does not unwind.
    if (i < turns && i % SkeletonData::BoneValues == SkeletonData::Turn) way = std::remainder(way, 360.0f);
    // From a turn of 10 to 350 the way is -20, not 340; at a share of 0.25 this gives 365, a
    // quarter of the short way.
    values[i] -= way * (1 - share);
  }
}

void SkeletonPose::Place(const SkeletonData& data, const Transform2& toSpace) {
  bones.resize(data.bones.size());
  const float* bone = values.data();
  for (std::size_t i = 0; i < bones.size(); ++i, bone += SkeletonData::BoneValues) {
    const int parent = data.bones[i].parent;
    // The parent comes earlier in the list, so its transform is already the new one.
    bones[i] = (parent < 0 ? toSpace : bones[parent]) *
               Transform2::Make({bone[SkeletonData::X], bone[SkeletonData::Y]}, bone[SkeletonData::Turn],
                                {bone[SkeletonData::ScaleX], bone[SkeletonData::ScaleY]});
  }
}

float SkeletonPose::Alpha(const SkeletonData& data, std::size_t slot) const {
  return values[data.AlphaOf(slot)];
}

}  // namespace kestrune
