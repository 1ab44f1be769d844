#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The dragon above the relics.
class DragonRelicInfo : public Component {
  CONTENT(DragonRelicInfo);

 public:
  FIELD(Ref<class Skeleton>, DragonAnim);
  FIELD(Ref<class Label>, Level);
  FIELD(Ref<class Label>, Name);
  FIELD(Ref<class Label>, CombatPower);
  FIELD(Ref<class Button>, StatBtn);
  FIELD(Ref<class Button>, EquipInfoBtn);

  void Initialize();
  void UpdateCombatPower();

  void OnCreate() override;

 private:
  void InitDragon();
};

}  // namespace kestrune
