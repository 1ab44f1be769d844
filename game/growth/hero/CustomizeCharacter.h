#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/growth/hero/Costumes.h"

namespace kestrune {

// A figure of the hero, or of another player, that is dressed in one pass from a list of costumes.
class CustomizeCharacter : public Component {
  CONTENT(CustomizeCharacter);

 public:
  FIELD(Ref<class Skeleton>, CharacterAnim);
  // The costumes that content chooses for the figure.
  OPTIONAL_FIELD(std::vector<CustomSetting>, CustomSets);

  // What was worn before is dropped.
  void SetCustomAttachment(const std::vector<CustomSetting>& customSets);
  void SetCustomAttachment() { SetCustomAttachment(CustomSets); }
};

}  // namespace kestrune
