#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/base/Color.h"
#include "engine/draw/Sprite.h"

namespace kestrune {

class SkeletonData;

// A picture in a slot of a skeleton. It is laid out for its sprite: the sprite's own size and pivot, at the place that
// the skeleton's author gave to the slot.
struct Attachment {
  // --- As written.
  Ref<Sprite> sprite;
  int bone = 0;
  Vec2 at, scale{1, 1};
  float turn = 0;
  Color tint;
  // Adds light in place of covering what is behind.
  bool light = false;
  // Bones along which the picture bends; without any it hangs on its one bone.
  std::vector<std::uint16_t> bend;

  // --- As drawn. Each corner follows one bone or lies between two.
  struct Corner {
    Vec2 uv, place, otherPlace;
    std::uint16_t bone = 0, otherBone = 0;
    float otherShare = 0;
  };
  std::vector<Corner> corners;
  std::vector<std::uint16_t> triangles;

  // Works out the corners and triangles from the bones at rest.
  void LayOut(const std::vector<Transform2>& rest);
};

// One attachment, or none, for each slot.
using SkeletonSkin = std::vector<std::shared_ptr<const Attachment>>;

}  // namespace kestrune
