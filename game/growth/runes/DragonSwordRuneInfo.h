#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The sword between the rune slots.
class DragonSwordRuneInfo : public Component {
  CONTENT(DragonSwordRuneInfo);

 public:
  FIELD(Ref<class Skeleton>, DragonSwordAnim);
  FIELD(Ref<class Label>, Level);
  FIELD(Ref<class Label>, Name);
  FIELD(Ref<class Label>, CombatPower);
  FIELD(Ref<class Button>, EquipInfoBtn);
  FIELD(Ref<class Button>, StatBtn);

  void Initialize();
  void InitDragonSword();
  void UpdateCombatPower();
  void OnCreate() override;
};

}  // namespace kestrune
