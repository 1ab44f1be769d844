#pragma once

#include <string_view>

#include "engine/scene/Component.h"

namespace kestrune {

class Sprite;

// The hero as he walks through the town.
class VillagePlayer : public Component {
  CONTENT(VillagePlayer);

 public:
  // A costume's sprite with its companion parts, seen from the next RepackAtlas on.
  void SetAttachment(Ref<Sprite> sprite, std::string_view slot);
  void RepackAtlas();
};

}  // namespace kestrune
