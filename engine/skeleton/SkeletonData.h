#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/skeleton/Attachment.h"
#include "engine/skeleton/SkeletonAnimation.h"

namespace kestrune {

// Bones, pictures and movements of one kind of figure, from "skeletons/<name>.json". It lives for the whole run; fields
// of type Ref<SkeletonData> take one by its name.
class SkeletonData {
 public:
  struct Bone {
    std::string name;
    // The number of the parent, which comes earlier in the list; -1 at the root.
    int parent;
  };
  struct Slot {
    std::string name;
    int bone;
  };
  // Two bones that bend so that they end at their goal.
  struct Limb {
    std::size_t upper, lower, goal;
  };
  // A bone that swings behind, so many times a second; it reaches to its tip.
  struct Loose {
    std::size_t bone;
    float frequency;
    Vec2 tip;
  };
  // A pose is a row of numbers: these for each bone, then the alpha of each slot.
  enum BoneValue { X, Y, Turn, ScaleX, ScaleY, BoneValues };

  // Null and one log line when there is no such file or it is wrong.
  static Ref<SkeletonData> Find(std::string_view name);
  // Reads one in the background, which takes milliseconds, so that it is there when it is asked for.
  static void ReadAhead(std::string_view name);
  // All that is wrong with a file.
  static std::vector<std::string> Check(std::string_view name);

  std::string name;
  std::vector<Bone> bones;
  // Both in the order of their bones.
  std::vector<Limb> limbs;
  std::vector<Loose> loose;
  // In the order of drawing.
  std::vector<Slot> slots;
  std::vector<float> rest;
  std::vector<Transform2> restBones;
  SkeletonSkin defaultSkin;
  std::map<std::string, SkeletonSkin, std::less<>> skins;
  std::map<std::string, SkeletonAnimation, std::less<>> animations;
  // Skeleton units, which are pixels of the art, to interface units.
  float scale = 1;
  // Seconds in which one movement passes into the next.
  float blend = 0;
  // The figure at rest.
  Rectangle area;

  std::size_t AlphaOf(std::size_t slot) const { return bones.size() * BoneValues + slot; }
  // -1 when there is none.
  int SlotIndex(std::string_view slot) const;
  const SkeletonAnimation* Animation(std::string_view animation) const;
  const Life& GetLife() const { return life; }

 private:
  friend class SkeletonReader;
  Life life;
};

}  // namespace kestrune
