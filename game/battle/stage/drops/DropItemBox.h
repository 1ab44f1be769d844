#pragma once

#include "game/battle/stage/drops/DropItem.h"

namespace kestrune {

// An equipment box on the ground.
class DropItemBox : public DropItem {
  CONTENT(DropItemBox);

 public:
  FIELD(Ref<class Template>, UIDropItemBox);

  // Turns into the icon that flies to the box button and pays there.
  void DropBox();
  void SpawnMimic();
  METHOD(SpawnMimic);
};

}  // namespace kestrune
