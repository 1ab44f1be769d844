#include "game/growth/cards/CardTab.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/gacha/SummonCategory.h"
#include "game/growth/StatChange.h"
#include "game/growth/cards/CardInfo.h"
#include "game/growth/cards/CardItem.h"
#include "game/growth/cards/CardSlot.h"
#include "game/growth/hero/UpgradeAllPopup.h"
#include "game/hud/HUD.h"
#include "game/ui/ContentUI.h"
#include "game/ui/PopupManager.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(CardTab);

namespace {

void PlayEquipSound() {
  SFXManager::Instance()->PlaySFX("EquipmentSound", 1.5f, true);
}

}  // namespace

void CardTab::OnCreate() {
  EquipAllBtn->OnClick.Add(this, &CardTab::EquipAll);
  UpgradeAllBtn->OnClick.Add(this, &CardTab::UpgradeAll);
  ShopBtn->OnClick.Add(this, &CardTab::GoToSummon);
  Root::Instance()->OnOpenContent.Add(this, [this] {
    if (object->IsShownInTree()) RefreshCards();
  });
  for (const Ref<CardSlot>& slot : Slots) {
    slot->OnTap.Add(this, &CardTab::ShowInfo);
    slot->OnUnequip.Add(this, &CardTab::Unequip);
  }
}

void CardTab::OnHide() {
  Info->Close();
}

void CardTab::Open() {
  BuildList();
  Refresh();
  TitleText->SetText(LocalizedText(GetTraits().TitleText));
  PopTitle(Title, GetTraits().TitleSeconds);
}

// The widgets are made at the first opening and kept.
void CardTab::BuildList() {
  rows = Cards().RowsInListOrder();
  for (; ScrollItems.size() > rows.size(); ScrollItems.pop_back()) ScrollItems.back()->object->Destroy();
  while (ScrollItems.size() < rows.size()) {
    const Ref<CardItem> item = ScrollItems.emplace_back(ItemPrefab->Make<CardItem>(Scroll->Content->object));
    item->EquipBtn->OnClick.Add(this, [this, item] {
      if (!item->IsLocked() || GetTraits().ShowsMissingCards) ShowInfo(item->Id());
    });
  }
}

void CardTab::Refresh() {
  RefreshCards();
  BonusHeroStat->SetText(FormatText("+{0}%", RoundEven(BonusPercent(), 2)));
  SetLevelText(*GachaLevel, SummonCategory::At(int(Cards().Kind)).Progress().Level);
}

void CardTab::RefreshCards() {
  const CardCollection cards = Cards();
  for (int i = 0; i < std::ssize(Slots) && i < std::ssize(cards.Equipped()); ++i) {
    Slots[i]->Show(cards, cards.Equipped()[i], cards.IsSlotLocked(i));
    Slots[i]->Opens->SetText(cards.SlotOpening(i));
  }

  bool hasUpgradable = false, hasSpare = false;
  for (std::size_t i = 0; i < rows.size(); ++i) {
    const int id = rows[i].ID;
    ScrollItems[i]->Show(cards, rows[i], cards.IsEquipped(id));
    hasUpgradable |= cards.CanLevelUp(id);
    hasSpare |= cards.Owned(id) && !cards.IsEquipped(id);
  }
  SetButtonSprite(*UpgradeAllBtn, hasUpgradable ? RedButton : GrayButton);
  UpgradeAllNotice->SetShown(hasUpgradable);
  EquipAllNotice->SetShown(hasSpare && GetEmptySlot() >= 0);
}

void CardTab::ShowInfo(int id) {
  Info->object->Show();
  Info->Initialize(this, id);
  PopupManager::Instance()->PushPopup(Info);
}

int CardTab::GetEmptySlot() const {
  const CardCollection cards = Cards();
  for (int i = 0; i < std::ssize(cards.Equipped()); ++i)
    if (!cards.IsSlotLocked(i) && !cards.Row(cards.Equipped()[i])) return i;
  return -1;
}

void CardTab::SetSlot(int slot, int id) {
  const int formerId = Cards().Equipped().at(slot);
  Cards().SetSlot(slot, id);
  OnSlotChanged(slot, formerId, id);
}

void CardTab::AfterEquipChange(const StatChange& change) {
  RefreshCards();
  if (GetTraits().AnnouncesEquip)
    change.Announce();
  else
    RefreshHeroStats();
  OnStatsChanged();
}

void CardTab::Equip(int id, const std::function<void(bool)>& onEquip) {
  if (Cards().IsEquipped(id) || !Cards().Owned(id)) return;
  const int slot = GetEmptySlot();
  if (slot >= 0) {
    const StatChange change;
    SetSlot(slot, id);
    AfterEquipChange(change);
    CheckTabNotice();
    PlayEquipSound();
  }
  if (onEquip) onEquip(slot >= 0);
}

void CardTab::Unequip(int id) {
  const std::vector<int>& equipped = Cards().Equipped();
  const auto slot = std::ranges::find(equipped, id);
  if (slot == equipped.end()) return;
  const StatChange change;
  SetSlot(int(slot - equipped.begin()), -1);
  AfterEquipChange(change);
  CheckTabNotice();
}

void CardTab::EquipAll() {
  const StatChange change;
  const CardCollection cards = Cards();
  for (int i = 0; i < std::ssize(cards.Equipped()); ++i)
    if (cards.Equipped()[i] != -1 && !cards.IsSlotLocked(i)) SetSlot(i, -1);

  bool hasEquipped = false;
  for (const CardRow& row : cards.OwnedBestFirst()) {
    const int slot = GetEmptySlot();
    if (slot < 0) break;
    if (cards.IsEquipped(row.ID)) continue;
    SetSlot(slot, row.ID);
    hasEquipped = true;
  }
  AfterEquipChange(change);
  CheckTabNotice();
  if (hasEquipped) PlayEquipSound();
}

void CardTab::Upgrade(int id) {
  const StatChange change;
  Cards().LevelUp(id);
  change.Announce();
  OnStatsChanged();
  Refresh();
  CheckTabNotice();
}

void CardTab::UpgradeAll() {
  Root& root = *Root::Instance();
  const CardCollection cards = Cards();
  const std::int64_t prevPower = root.GetAllCombatPower();
  std::vector<UpgradeData> risen;
  for (const CardRow& row : rows) {
    if (!cards.CanLevelUp(row.ID)) continue;
    const int prevLevel = cards.Owned(row.ID)->LV;
    cards.LevelUp(row.ID);
    risen.push_back({prevLevel, cards.Owned(row.ID)->LV, row.Grade, std::string(row.Icon)});
  }
  Refresh();
  CheckTabNotice();
  RefreshHeroStats();
  OnStatsChanged();
  if (risen.empty()) return;

  ContentUI& ui = ContentUI::Instance();
  ui.UpgradeAllPopup->CombatPowerAlertAction = [prevPower, currPower = root.GetAllCombatPower()] {
    Root::Instance()->HUD->ActivateCombatPowerAlert(prevPower, currPower);
  };
  ui.ActivateUpgradeAll(risen);
}

}  // namespace kestrune
