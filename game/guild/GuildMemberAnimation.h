#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/growth/hero/Costumes.h"

namespace kestrune {

// A figure in a hero's costume, on the guild's or the town's map.
class GuildMemberAnimation : public Component {
  CONTENT(GuildMemberAnimation);

 public:
  FIELD(Ref<class Skeleton>, HeroAnim);
  FIELD(std::vector<CustomSetting>, CustomSets);

  // An empty list changes nothing.
  void SetCustomAttachment(const std::vector<CustomSetting>& sets);
};

}  // namespace kestrune
