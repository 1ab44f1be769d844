#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// A dungeon in the list.
class DungeonListItem : public Component {
  CONTENT(DungeonListItem);

 public:
  // Points at it.
  void ActivateArrow();
};

}  // namespace kestrune
