#include "game/modes/worldboss/lobby/WorldBossDragonSetting.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Localized.h"
#include "game/app/RequiredRow.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/TransformationData.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/DragonInfoData.h"
#include "game/data/records/DragonRelicData.h"
#include "game/data/records/DragonTrainingData.h"
#include "game/growth/dragons/DragonList.h"
#include "game/modes/worldboss/lobby/WorldBossTeam.h"
#include "game/state/UserData.h"
#include "game/ui/Messages.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(WorldBossDragonItem);
REGISTER(WorldBossDragonSetting);

using WorldBossTeam::Dragons;

namespace {

// The dragon's attack in battle, before buffs.
double AttackOf(const TransformationDataContainer& dragon) {
  Root& root = *Root::Instance();
  const CharacterData& row = RequiredRow<CharacterData>(dragon.CharacterKey);
  const double trained = root.GetTrainedDragonStat(DragonTrainingStat::ATK, -1);
  return (row.ATK + row.ATKMOD * (root.UserData->DragonLevel - 1) + trained) *
         (1 + root.GetDragonStatPercentFromRelic(RelicType::ATK) * 0.01);
}

std::string UnlockText(const TransformationDataContainer& dragon) {
  return dragon.SpecialDragonIdx < 0 ? Localized(Texts::ShortLevelLabel, dragon.UnlockLevel)
                                     : Localized(RequiredRow<DragonInfoData>(dragon.DragonIdx).GetDescrKey);
}

}  // namespace

void WorldBossDragonItem::OnCreate() {
  const auto tab = [this] { return object->GetInParents<WorldBossDragonSetting>(); };
  EquipButton->OnClick.Add(this, [this, tab] {
    if (!Locked->IsShown()) tab()->EquipDragon(idx);
  });
  UnEquipButton->OnClick.Add(this, [this, tab] { tab()->UnequipDragon(idx); });
}

void WorldBossDragonItem::Initialize(const TransformationDataContainer& dragon) {
  idx = dragon.DragonIdx;
  const bool isOwned = idx == 0 || OwnsDragon(dragon);
  Locked->SetShown(!isOwned);
  Unlocked->SetShown(isOwned);
  Equipped->SetShown(isOwned && std::ranges::count(Dragons(), idx));
  if (!isOwned) UnlockDescription->SetText(UnlockText(dragon));
  DragonName->SetText(LocalizedText(dragon.NameKey));
  Icon->Sprite = dragon.Image;
  DragonAtk->SetText(FormatText("{0:N0}", AttackOf(dragon)));
}

void WorldBossDragonSetting::OnCreate() {
  for (const Ref<DeckSlot>& slot : DragonSlots)
    slot->Button->OnClick.Add(this, [this, slot] { UnequipDragon(slot->Id()); });
}

void WorldBossDragonSetting::Refresh() {
  ShowWorldBossDragons(DragonSlots);
  Scroll->SetVerticalPosition(1);
  const auto& all = Root::Instance()->TransformationData->DataList;
  Items = ShowEntries<WorldBossDragonItem>(*Scroll->Content->object, *ItemTemplate,
                                           std::size_t(std::ranges::count_if(all, IsDragonListed)));
  for (std::size_t next = 0; const TransformationDataContainer& dragon : all)
    if (IsDragonListed(dragon)) Items[next++]->Initialize(dragon);
}

int WorldBossDragonSetting::GetEmptySlot() const {
  const auto slot = std::ranges::find_if(DragonSlots, [](const Ref<DeckSlot>& each) { return each->IsEmpty(); });
  return slot == DragonSlots.end() ? -1 : int(slot - DragonSlots.begin());
}

void WorldBossDragonSetting::EquipDragon(int idx, const std::function<void(bool)>& onEquipDragon) {
  if (std::ranges::count(Dragons(), idx)) return;
  const int slot = GetEmptySlot();
  if (slot != -1) {
    WorldBossTeam::SetDragon(slot, idx);
    Commit(true);
  } else {
    Toast(Texts::NoFreeSlot);
  }
  if (onEquipDragon) onEquipDragon(slot != -1);
}

void WorldBossDragonSetting::UnequipDragon(int idx) {
  const auto slot = std::ranges::find(Dragons(), idx);
  if (idx == -1 || slot == Dragons().end()) return;
  WorldBossTeam::SetDragon(int(slot - Dragons().begin()), -1);
  Commit(false);
}

void ShowWorldBossDragons(const std::vector<Ref<DeckSlot>>& slots) {
  for (std::size_t i = 0; i < slots.size(); ++i) slots[i]->ShowDragon(Dragons().at(i));
}

}  // namespace kestrune
