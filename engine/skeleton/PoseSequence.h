#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Json.h"

namespace kestrune {

class SkeletonData;

// Spreads an animation written as poses, "0 stand, .15 raise, .3 strike OutCubic, .8 stand", into the keys of each
// value that one of them moves: {"hand_f": {"turn": "0 0, .15 160, ..."}}.
class PoseSequence {
 public:
  PoseSequence(const SkeletonData& data, const Json& poses, std::vector<std::string>& errors)
      : data(data), poses(poses), errors(errors) {}

  Json Spread(std::string_view sequence, bool loop);

 private:
  struct Key {
    std::string time, way;
    // For each part the values of its channels.
    Json pose;
    std::string shown;
  };

  Key ReadKey(std::string_view written);
  void ReadPose(std::string_view name, Key& key, int depth = 0);
  void SpreadLooks(const std::vector<Key>& keys, bool loop, Json& spread);

  const SkeletonData& data;
  const Json& poses;
  std::vector<std::string>& errors;
};

}  // namespace kestrune
