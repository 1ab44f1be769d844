#pragma once

#include <string_view>

#include "engine/scene/Component.h"

namespace kestrune {

// One thing that has gathered.
class OfflineRewardItem : public Component {
  CONTENT(OfflineRewardItem);

 public:
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Label>, Count);

  void SetReward(std::string_view sprite, std::string_view count);
};

// How fast one thing gathers.
class OfflineRepresentItem : public Component {
  CONTENT(OfflineRepresentItem);

 public:
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Label>, ItemGain);

  void SetInfo(std::string_view sprite, std::string_view gain);
};

}  // namespace kestrune
