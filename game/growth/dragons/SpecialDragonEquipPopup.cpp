#include "game/growth/dragons/SpecialDragonEquipPopup.h"

#include <algorithm>

#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/DragonInfoData.h"
#include "game/growth/StatTexts.h"
#include "game/growth/dragons/DragonList.h"
#include "game/growth/dragons/SpecialDragonItem.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(SpecialDragonEquipPopup);

namespace {

constexpr std::size_t LeastEntries = 6;

}  // namespace

void SpecialDragonEquipPopup::Initialize(int specialDragonIdx) {
  const auto* dragon = Root::Instance()->TransformationData->GetDataBySpecialIdx(specialDragonIdx);
  if (!dragon) return Close();
  DragonEquipPopup::Initialize(dragon->DragonIdx);
  StatName->SetText(LocalizedText(dragon->StatKey));
  StatValue->SetText(PercentText(dragon->StatValue));
  InitializeDragonItems();
}

void SpecialDragonEquipPopup::InitializeDragonItems() {
  std::vector<const TransformationDataContainer*> dragons;
  for (const TransformationDataContainer& dragon : Root::Instance()->TransformationData->DataList)
    if (dragon.SpecialDragonIdx >= 0 && IsDragonListed(dragon)) dragons.push_back(&dragon);
  dragons.resize(std::max(dragons.size(), LeastEntries));
  DragonItems = ShowEntries<SpecialDragonItem>(*DragonScroll->Content->object, *DragonItemPrefab, dragons.size());
  for (std::size_t i = 0; i < dragons.size(); ++i) DragonItems[i]->Initialize(this, dragons[i]);
}

void SpecialDragonEquipPopup::BindButtons() {
  DragonEquipPopup::BindButtons();
  if (LeftBtn) LeftBtn->OnClick.Add(this, [this] { ScrollTo(0); });
  if (RightBtn) RightBtn->OnClick.Add(this, [this] { ScrollTo(1); });
}

void SpecialDragonEquipPopup::ScrollTo(float position) {
  Tween::To(
      DragonScroll, [this] { return DragonScroll->HorizontalPosition(); },
      [this](float now) { DragonScroll->SetHorizontalPosition(now); }, position, 0.5f)
      .RealTime();
}

std::string SpecialDragonEquipPopup::Condition() const {
  const auto* row = Root::Instance()->GameData->GetTableDataByID<DragonInfoData>(DragonIdx());
  return row ? Localized(row->GetDescrKey) : "";
}

void SpecialDragonEquipPopup::Equip() {
  DragonEquipPopup::Equip();
  for (const auto& item : DragonItems) item->CheckEquipped();
}

}  // namespace kestrune
