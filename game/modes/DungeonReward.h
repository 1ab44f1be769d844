#pragma once

#include <string_view>

#include "engine/scene/Component.h"

namespace kestrune {

// One of the things that a dungeon pays.
class DungeonReward : public Component {
  CONTENT(DungeonReward);

 public:
  FIELD(Ref<class Label>, ItemName);
  FIELD(Ref<class Image>, ItemImage);
  FIELD(Ref<class Label>, ItemCount);

  // No count is shown for what the fight decides.
  void Init(std::string_view name, int count, std::string_view image);
};

}  // namespace kestrune
