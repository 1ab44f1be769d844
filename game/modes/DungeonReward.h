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

  // A count of 0 is not shown: the fight decides how much there is.
  void Init(std::string_view name, int count, std::string_view image);
};

}  // namespace kestrune
