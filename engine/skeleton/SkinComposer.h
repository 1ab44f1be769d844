#pragma once

#include <string_view>

#include "engine/skeleton/SkeletonData.h"

namespace kestrune {

class Skeleton;

// Dresses a figure: sprites take the places that the default skin gives to its slots. What is drawn comes straight from
// the atlas pages, so nothing has to be packed.
class SkinComposer {
 public:
  explicit SkinComposer(Ref<SkeletonData> data) : data(data) {}

  // Replaces what the slot held. False when there is no such slot or no sprite.
  bool Put(std::string_view slot, Ref<Sprite> sprite);
  // What was put there; null when the slot has the default.
  Ref<Sprite> SpriteIn(std::string_view slot) const;
  void Clear() { skin.clear(); }
  // Dresses the skeleton in the default skin with this one over it. Later changes show only after another call.
  void ShowOn(Skeleton& skeleton) const;

 private:
  Ref<SkeletonData> data;
  SkeletonSkin skin;
};

}  // namespace kestrune
