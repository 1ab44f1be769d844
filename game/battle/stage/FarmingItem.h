#pragma once

#include "engine/scene/Component.h"
#include "game/data/Item.h"

namespace kestrune {

// One line of the loot window.
class FarmingItem : public Component {
  CONTENT(FarmingItem);

 public:
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Label>, Count);
  FIELD(Ref<class Label>, Name);
  Item itemType{};

  void Initialize(Item type, int count);
};

}  // namespace kestrune
