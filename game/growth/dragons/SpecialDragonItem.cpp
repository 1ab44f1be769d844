#include "game/growth/dragons/SpecialDragonItem.h"

#include "engine/ui/Label.h"
#include "game/data/TransformationData.h"
#include "game/growth/dragons/SpecialDragonEquipPopup.h"

namespace kestrune {

REGISTER(SpecialDragonItem);

void SpecialDragonItem::Initialize(Ref<SpecialDragonEquipPopup> owner, const TransformationDataContainer* dragon) {
  popup = owner;
  data = dragon;
  CommingSoon->SetShown(!dragon);
  if (dragon) return DragonItem::Initialize(*dragon);
  UnlockLevel->SetText("");
  for (const auto& part : {Unlock, Locked, Equipped, Dot}) part->Hide();
}

void SpecialDragonItem::OnClick() {
  if (data) popup->Initialize(data->SpecialDragonIdx);
}

}  // namespace kestrune
