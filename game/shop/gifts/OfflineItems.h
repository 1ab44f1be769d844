#pragma once

#include <string_view>

#include "engine/scene/Component.h"

namespace kestrune {

// Shows one reward, and how much of it has gathered.
class OfflineRewardItem : public Component {
  CONTENT(OfflineRewardItem);

 public:
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Label>, Count);

  void SetReward(std::string_view sprite, std::string_view count);
};

// Shows how fast one reward gathers.
class OfflineRepresentItem : public Component {
  CONTENT(OfflineRepresentItem);

 public:
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Label>, ItemGain);

  void SetInfo(std::string_view sprite, std::string_view gain);
};

}  // namespace kestrune
