#pragma once

#include "game/growth/dragons/DragonItem.h"

namespace kestrune {

// An event dragon in the strip of their popup, or room for one to come.
class SpecialDragonItem : public DragonItem {
  CONTENT(SpecialDragonItem);

 public:
  FIELD(Ref<Object>, CommingSoon);

  // Null makes a placeholder of it.
  void Initialize(Ref<class SpecialDragonEquipPopup> owner, const TransformationDataContainer* dragon);

 private:
  void OnClick() override;

  Ref<SpecialDragonEquipPopup> popup;
};

}  // namespace kestrune
