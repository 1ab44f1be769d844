#pragma once

#include "game/growth/sword/DragonSwordEquipPopup.h"

namespace kestrune {

// A sword that comes from an event, with its bonus. No screen opens it.
class SpecialDragonSwordEquipPopup : public DragonSwordEquipPopup {
  CONTENT(SpecialDragonSwordEquipPopup);

 public:
  FIELD(Ref<class Label>, StatName);
  FIELD(Ref<class Label>, StatValue);

  // By its number among the event swords.
  void Initialize(int specialDragonSword) override;

 private:
  std::string Condition() const override;
};

}  // namespace kestrune
