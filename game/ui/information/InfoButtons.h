#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Content wires the button beside one of these to its ActivateInfo.

class ItemInfoButton : public Component {
  CONTENT(ItemInfoButton);

 public:
  // 0 an asset, 1 a costume.
  FIELD(int, Type);
  FIELD(int, ID);

  void ActivateInfo();
  METHOD(ActivateInfo);
};

class DragonInfoButton : public Component {
  CONTENT(DragonInfoButton);

 public:
  FIELD(int, SpecialDragonIdx);

  void ActivateInfo();
  METHOD(ActivateInfo);
};

}  // namespace kestrune
