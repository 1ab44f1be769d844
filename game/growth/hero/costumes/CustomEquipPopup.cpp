#include "game/growth/hero/costumes/CustomEquipPopup.h"

#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/CustomizeData.h"
#include "game/growth/StatTexts.h"

namespace kestrune {

REGISTER(CustomEquipPopup);

void CustomEquipPopup::Initialize(int id, Action equip) {
  equipAction = std::move(equip);
  EquipBtn->object->SetShown(bool(equipAction));
  const auto* row = Root::Instance()->GameData->GetTableDataByID<CustomizeData>(id);
  if (!row) return;
  Icon->Sprite = Sprite::Find(row->IconName);
  Name->SetText(LocalizedText(row->NameKey));
  Price->SetText(NumberText(row->Price));
  ATK->SetText(PercentText(row->BonusATK));
  HP->SetText(PercentText(row->BonusHP));
  DEF->SetText(PercentText(row->BonusDEF));
}

void CustomEquipPopup::BindButtons() {
  EquipBtn->OnClick.Add(this, [this] {
    equipAction.Run();
    CloseBtn->Press();
  });
}

}  // namespace kestrune
