#include "game/growth/equipment/EquipmentFrame.h"

#include <algorithm>
#include <tuple>

#include "engine/base/TextFormat.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/records/EquipmentData.h"
#include "game/growth/StatChange.h"
#include "game/growth/equipment/EquipmentItem.h"
#include "game/growth/equipment/EquipmentRules.h"
#include "game/growth/equipment/box/BoxOptions.h"
#include "game/growth/equipment/box/EquipmentBoxInfoPopup.h"
#include "game/growth/equipment/box/EquipmentCreateOptionPopup.h"
#include "game/growth/equipment/selling/EquipmentSellOptionPopup.h"
#include "game/growth/equipment/selling/EquipmentSellPopup.h"
#include "game/growth/equipment/slots/HeroEquipmentSlot.h"
#include "game/growth/equipment/slots/SlotInfoPopup.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/hud/HUD.h"
#include "game/hud/Notices.h"
#include "game/quests/NavigatorHand.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(EquipmentFrame);

namespace {

constexpr int TabTitleText = 38038, ByGradeText = 113001, ByLevelText = 113002;

}  // namespace

void EquipmentFrame::Initialize(Ref<HeroPopup> window) {
  const UserData& user = *Root::Instance()->UserData;
  heroPopup = window;
  IsSellMode = false;
  SellList.clear();
  isSortModGrade = true;
  TitleText->SetText(LocalizedText(TabTitleText));
  PopTitle(Title);
  HidePopups();
  NormalGroup->Show();

  LoadEquipment();
  UpdateCombatPower();
  CheckEquipNotice();
  UpdateSellGold();
  UpdateEquipmentBoxButton();
  UpdateItems();
  UpdateBoxLevelInfo();
  UpdateBoxLevelTimer();
  CheckBoxLevelTimer();
  ChangeGold(user.Gold);
  ChangeBoxCount(user.ItemBox);
  CheckNewNotice(false);
  UpdateAdButton();
  SetInitialBoxAnim();
  CheckSellNotice();
  CheckSlotInfotutorial();
}

void EquipmentFrame::OnCreate() {
  CharacterStatBtn->OnClick.Add(this, [] { ContentUI::Instance().ActivateHeroStat(); });
  SortBtn->OnClick.Add(this, &EquipmentFrame::ToggleSort);
  SellBtn->OnClick.Add(this, &EquipmentFrame::AskAndSellAll);
  SellGradeBtn->OnClick.Add(this, &EquipmentFrame::AskForGradeToSell);
  EquipBtn->OnClick.Add(this, &EquipmentFrame::EquipBest);
  BindBoxButtons();
  BindLevelButtons();
  Root::Instance()->OnChangeGold.Add(this, &EquipmentFrame::ChangeGold);
  Root::Instance()->OnChangeBox.Add(this, &EquipmentFrame::ChangeBoxCount);
}

void EquipmentFrame::OnHide() {
  AddedEquipmentList.clear();
}

void EquipmentFrame::HidePopups() {
  for (Object* popup : {SlotInfoPopup->object, BoxInfoPopup->object, CreateOptionPopup->object, SellPopup->object,
                        SellOptionPopup->object})
    popup->Hide();
}

void EquipmentFrame::CheckSlotInfotutorial() {
  if (!std::exchange(IsSlotUpgradeTutorial, false)) return;
  NavigatorHand& hand = *Root::Instance()->HUD->NavigatorHand;
  hand.ActivateHand();
  hand.Light->Show();
  hand.object->SetWorldPosition(EquipmentSlots.at(0)->object->WorldPosition());
}

// --- Slots

void EquipmentFrame::LoadEquipment() {
  for (int index = 0; const Ref<HeroEquipmentSlot>& slot : EquipmentSlots) slot->Initialize(index++);
  UpdateEquipmentSlots();
}

void EquipmentFrame::UpdateEquipmentSlots() {
  for (const Ref<HeroEquipmentSlot>& slot : EquipmentSlots)
    if (const Held<Equipment> piece = WornPiece(slot->Index)) slot->UpdateEquipment(piece);
}

void EquipmentFrame::UpdateSlotDots() {
  for (const Ref<HeroEquipmentSlot>& slot : EquipmentSlots) slot->CheckDot(Root::Instance()->UserData->EquipmentDia);
}

void EquipmentFrame::UpdateEquipmentJewels() {
  for (const Ref<HeroEquipmentSlot>& slot : EquipmentSlots) slot->UpdateJewel();
}

void EquipmentFrame::UpdateCombatPower() {
  CombatPower->SetText(FormatText("{0:N0}", Root::Instance()->GetAllCombatPower()));
}

void EquipmentFrame::ShowEquipped(Held<Equipment> piece) {
  const int index = RowOf(*piece).Type;
  HeroEquipmentSlot& slot = *EquipmentSlots.at(index);
  slot.Initialize(index);
  slot.UpdateEquipment(piece);
  slot.ActivateEquipFx();
}

void EquipmentFrame::EquipBest() {
  const StatChange change;
  for (const Held<Equipment>& piece : FindUpgradeCandidates()) {
    if (!piece) continue;
    Wear(*piece);
    ShowEquipped(piece);
  }
  change.Announce();
  RefreshBag();
}

void EquipmentFrame::ActivateSlotInfo(Ref<HeroEquipmentSlot> slot, int index) {
  SlotInfoPopup->Open();
  SlotInfoPopup->Initialize(slot, index);
}

// --- The bag

void EquipmentFrame::SetChangeEquipments() {
  ChangeList.clear();
  for (const Held<Equipment>& piece : FindUpgradeCandidates())
    if (piece) ChangeList.push_back(piece->ID);
}

bool EquipmentFrame::IsCandidate(const Equipment& piece) const {
  return std::ranges::count(ChangeList, piece.ID) > 0;
}

void EquipmentFrame::Sort(std::vector<Held<Equipment>>& list, bool byGrade) const {
  struct Keyed {
    std::array<int, 5> key;
    Held<Equipment> piece;
  };
  std::vector<Keyed> keyed;
  keyed.reserve(list.size());
  for (const Held<Equipment>& piece : list) {
    const EquipmentData& row = RowOf(*piece);
    const int grade = ~row.Grade, level = ~piece->Level;
    keyed.push_back(
        {{!IsCandidate(*piece), byGrade ? grade : level, byGrade ? level : grade, row.Type, piece->ID}, piece});
  }
  std::ranges::sort(keyed, {}, &Keyed::key);
  std::ranges::transform(keyed, list.begin(), &Keyed::piece);
}

void EquipmentFrame::UpdateItems() {
  SetChangeEquipments();
  std::vector<Held<Equipment>> list = Root::Instance()->GetEquipmentsExceptSlot();
  isSortModGrade ? SortByGrade(list) : SortByLevel(list);
  SortText->SetText(LocalizedText(isSortModGrade ? ByGradeText : ByLevelText));
  const int count = int(list.size());
  ItemCount->SetText(
      FormatText(count > EquipmentBagSize ? "<color=#FF0000>{0}</color>/{1}" : "{0}/{1}", count, EquipmentBagSize));
  EmptyBag->SetShown(count == 0);
  EquipmentItemView->InitItemView(std::move(list), this);
  EquipmentItemView->UpdateElements();
  CheckCreateNotice();
}

void EquipmentFrame::ToggleSort() {
  isSortModGrade = !isSortModGrade;
  UpdateItems();
  EquipmentItemView->ScrollToFirst();
}

void EquipmentFrame::RefreshBag() {
  if (object->IsShownInTree()) {
    UpdateItems();
    UpdateCombatPower();
  }
  CheckEquipNotice();
  CheckSellNotice();
  CheckHeroNotices();
  Root::Instance()->HUD->UpdateLastAddedEquipment();
}

void EquipmentFrame::ActivateEquipmentInfo(Held<Equipment> equipment) {
  ContentUI::Instance().ActivateEquipmentInfoPopup(equipment);
}

// --- Dots

void EquipmentFrame::CheckHeroNotices() {
  if (heroPopup) heroPopup->CheckEquipmentNotice();
  CheckNotices({Notice::Hero});
}

void EquipmentFrame::CheckEquipNotice() {
  EquipNotice->SetShown(std::ranges::any_of(FindUpgradeCandidates(), &Held<Equipment>::Get));
}

void EquipmentFrame::CheckCreateNotice() {
  const Root& root = *Root::Instance();
  CreateNotice->SetShown(!NewNotice->IsShown() && root.UserData->ItemBox >= 1 && !root.UserData->AutoCreateOpt &&
                         !root.IsInvenEquipmentFull());
}

void EquipmentFrame::CheckNewNotice(bool anim) {
  NewNotice->SetShown(Root::Instance()->UserData->AutoCreateOpt && (CountOptions.HasNew() || GradeOptions.HasNew()));
  if (anim && NewNotice->IsShown()) {
    NewNotice->SetLocalScale(1.2f);
    Tween::Scale(NewNotice, 1, 0.5f).RealTime();
  }
  CheckCreateNotice();
}

void EquipmentFrame::CheckSellNotice() {
  SellNotice->SetShown(Root::Instance()->IsInvenEquipmentFull());
}

void EquipmentFrame::CheckLevelUpNotice(double gold) {
  LevelUpNotice->SetShown(gold >= Root::Instance()->GetBoxLevelUpGoldAmount());
  CheckHeroNotices();
}

void EquipmentFrame::ChangeGold(double gold) {
  if (!object->IsShownInTree()) return CheckHeroNotices();
  SetButtonSprite(*LevelUpBtn, gold < Root::Instance()->GetBoxLevelUpGoldAmount() ? GrayButton : GreenButton);
  CheckLevelUpNotice(gold);
}

void EquipmentFrame::ChangeBoxCount(int count) {
  BoxCount->SetText(NumberText(count));
}

}  // namespace kestrune
