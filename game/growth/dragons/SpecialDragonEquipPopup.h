#pragma once

#include <vector>

#include "game/growth/dragons/DragonEquipPopup.h"

namespace kestrune {

// The dragons that come from events, one at a time, above a strip of them all.
class SpecialDragonEquipPopup : public DragonEquipPopup {
  CONTENT(SpecialDragonEquipPopup);

 public:
  FIELD(Ref<class ScrollView>, DragonScroll);
  FIELD(Ref<class Template>, DragonItemPrefab);
  FIELD(Ref<class Label>, StatName);
  FIELD(Ref<class Label>, StatValue);
  OPTIONAL_FIELD(Ref<class Button>, LeftBtn);
  OPTIONAL_FIELD(Ref<class Button>, RightBtn);

  std::vector<Ref<class SpecialDragonItem>> DragonItems;

  // By its number among the event dragons.
  void Initialize(int specialDragonIdx) override;

 private:
  void BindButtons() override;
  std::string Condition() const override;
  void Equip() override;
  void InitializeDragonItems();
  void ScrollTo(float position);
};

}  // namespace kestrune
