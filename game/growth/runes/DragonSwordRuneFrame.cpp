#include "game/growth/runes/DragonSwordRuneFrame.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/SFXManager.h"
#include "game/data/ContentOpenLevel.h"
#include "game/data/records/DragonSwordRuneData.h"
#include "game/growth/StatChange.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/items/Reserve.h"
#include "game/growth/runes/DragonSwordRuneInfo.h"
#include "game/growth/runes/DragonSwordRuneSlot.h"
#include "game/growth/runes/RuneCards.h"
#include "game/growth/runes/RuneRules.h"
#include "game/shop/StorePopup.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"
#include "game/ui/Shortcuts.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(DragonSwordRuneFrame);

namespace {

constexpr int TabTitleText = 38019, FusionLockedText = 100092;

void PlayEquipSound() {
  SFXManager::Instance()->PlaySFX("EquipmentSound", 1.5f, true);
}

}  // namespace

void DragonSwordRuneFrame::OnCreate() {
  EquipAllBtn->OnClick.Add(this, &DragonSwordRuneFrame::EquipAll);
  DecomposeBtn->OnClick.Add(this, [this] { Popup->ActivateSwordRuneDecompose(); });
  FusionBtn->OnClick.Add(this, &DragonSwordRuneFrame::OpenFusion);
  SwordRuneShopBtn->OnClick.Add(this, &DragonSwordRuneFrame::GoToStore);
  SwordRuneView->OnTap.Add(this, [this](int index) { ShowSwordRuneInfo(SwordRuneView->Entries()[index].id, false); });
  for (int category = 0; category < int(Category.size()); ++category)
    Category[category]->OnClick.Add(this, [this, category] { ShowRuneItems(category); });
}

void DragonSwordRuneFrame::Initialize(Ref<DragonPopup> popup) {
  Popup = popup;
  SwordRuneInfoPopup->Dismiss();
  FusionRuneInfoPopup->Dismiss();
  TitleText->SetText(LocalizedText(TabTitleText));
  PopTitle(Title, 0.3f);
  SetSlot();
  ShowRuneItems(0);
  CheckEquipAllNotice();
  CheckFusionRuneLocked();
  SetBonusHeroStat();
}

// --- What is shown

void DragonSwordRuneFrame::SetSlot() {
  PlaceFusionRunes();
  for (int index = 0; const Ref<DragonSwordRuneSlot>& slot : SwordRuneSlots) {
    slot->SlotIdx = index;
    slot->Initialize(Root::Instance()->UserData->DragonSwordRuneList.at(index++), this);
  }
}

void DragonSwordRuneFrame::ShowRuneItems(int category) {
  selectedCategory = category;
  HighlightButton(Category, category);
  const auto& counts = Root::Instance()->UserData->DragonSwordRuneDict;
  const auto order = [](const DragonSwordRuneData* row) { return std::pair(-row->Grade, row->StatType); };
  SwordRuneView->SetEntries(ListCopies(HeldRows<DragonSwordRuneData>(counts, order), counts));
  SwordRuneView->ScrollToFirst();
}

void DragonSwordRuneFrame::RefreshSwordRuneItems() {
  SetSlot();
  ShowRuneItems(selectedCategory);
  CheckEquipAllNotice();
  SetBonusHeroStat();
  Popup->DragonSwordRuneInfo->UpdateCombatPower();
  Popup->CheckRuneNotice();
}

void DragonSwordRuneFrame::CheckEquipAllNotice() {
  EquipAllNotice->SetShown(FirstFreeRuneSlot() >= 0 && !SwordRuneView->Entries().empty());
}

void DragonSwordRuneFrame::CheckFusionRuneLocked() {
  const bool isLocked = Root::Instance()->UserData->DragonSwordLevel < ContentOpenLevel::FusionRune;
  FusionBtnLocked->SetShown(isLocked);
  FusionBtnUnlocked->SetShown(!isLocked);
}

void DragonSwordRuneFrame::SetBonusHeroStat() {
  BonusHeroStat->SetText(FormatText("+{0:0.###}%", Root::Instance()->GetSwordRuneHeroStatPercent()));
}

void DragonSwordRuneFrame::ShowSwordRuneInfo(int runeId, bool isSlotRune) {
  SwordRuneInfoPopup->Initialize(this, runeId, isSlotRune);
}

void DragonSwordRuneFrame::ShowFusionRuneInfo(int runeId, bool isSlotRune) {
  FusionRuneInfoPopup->Initialize(this, runeId, isSlotRune);
}

// --- Moving runes

int DragonSwordRuneFrame::EquipSwordRune(int swordRuneId) {
  const int slot = PlaceRune(swordRuneId);
  if (slot < 0) return slot;
  RefreshSwordRuneItems();
  PlayEquipSound();
  return slot;
}

void DragonSwordRuneFrame::UnequipSwordRune(int swordRuneId) {
  const std::vector<int>& slots = Root::Instance()->UserData->DragonSwordRuneList;
  if (const auto found = std::ranges::find(slots, swordRuneId); found != slots.end())
    EmptyRuneSlot(int(found - slots.begin()));
  RefreshSwordRuneItems();
}

void DragonSwordRuneFrame::EquipAll() {
  const StatChange change;
  int openSlots = 0;
  for (; openSlots < RuneSlotCount && !IsRuneSlotLocked(openSlots); ++openSlots) EmptyRuneSlot(openSlots);
  PlaceFusionRunes();
  // Further copies of a rune come before runes of a lower grade.
  bool hasPlaced = false;
  const std::vector<const DragonSwordRuneData*> runes = ReserveRunes();
  for (int grade = HighestRuneGrade; grade >= 0; --grade)
    for (int copy = 0; copy < RuneSlotCount; ++copy)
      for (const DragonSwordRuneData* row : runes)
        if (row->Grade == grade) hasPlaced |= PlaceRune(row->ID) >= 0;
  if (hasPlaced) PlayEquipSound();
  RefreshSwordRuneItems();
  change.Announce();
}

// --- Ways out

void DragonSwordRuneFrame::OpenFusion() {
  if (FusionBtnLocked->IsShown()) return Toast(Localized(FusionLockedText, ContentOpenLevel::FusionRune));
  Popup->ActivateSwordRuneFusion();
}

void DragonSwordRuneFrame::GoToStore() {
  ContentUI::Instance().DeactivateDragon();
  OpenStoreTab(StorePopup::Runes, {this, [] { ShownContentUI().ActivateDragon(DragonPopup::RuneTab); }});
}

}  // namespace kestrune
