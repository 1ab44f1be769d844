#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// What one unit has dealt: a row of the result of the fight with the world boss.
class DamageRecord : public Component {
  CONTENT(DamageRecord);

 public:
  FIELD(Ref<class Image>, UnitIcon);
  FIELD(Ref<class Label>, Damage);

  void SetData(Ref<class Sprite> icon, double damage);
};

}  // namespace kestrune
