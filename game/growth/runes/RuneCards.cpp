#include "game/growth/runes/RuneCards.h"

#include "engine/draw/Sprite.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/Localized.h"
#include "game/app/Texts.h"
#include "game/data/records/DragonSwordRuneData.h"
#include "game/data/records/FusionRuneData.h"
#include "game/data/records/RuneUpgradeData.h"
#include "game/growth/StatChange.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/runes/DragonSwordRuneFrame.h"
#include "game/growth/runes/RuneRules.h"
#include "game/growth/runes/SwordRuneFusion.h"
#include "game/ui/Messages.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(RuneCard);
REGISTER(SwordRuneInfoPopup);
REGISTER(FusionRuneInfo);

namespace {

constexpr int PlacedText = 100067, TakenOutText = 100068, HighestGradeText = 100134;

}  // namespace

void RuneCard::OnCreate() {
  UpgradeBtn->OnClick.Add(this, &RuneCard::UpgradeRune);
}

void RuneCard::Initialize(Ref<DragonSwordRuneFrame> frame, int runeId, bool IsSlotRune) {
  popup = frame;
  swordRuneId = runeId;
  isSlotRune = IsSlotRune;
  Tween::KillOn(EquippedObj);
  EquippedObj->object->SetShown(isSlotRune);
  EquippedObj->object->SetLocalScale(1);
  EquippedObj->Opacity = 1;
  if (SetInfo()) Open();
}

// --- Sword runes

void SwordRuneInfoPopup::OnCreate() {
  RuneCard::OnCreate();
  EquipBtn->OnClick.Add(this, &SwordRuneInfoPopup::Equip);
  UnEquipBtn->OnClick.Add(this, &SwordRuneInfoPopup::UnEquip);
}

void SwordRuneInfoPopup::OnShow() {
  MessageObj->Hide();
}

bool SwordRuneInfoPopup::SetInfo() {
  const DragonSwordRuneData* row = FindSwordRune(swordRuneId);
  if (!row) return false;
  Name->SetText(LocalizedText(row->NameKey));
  Grade->SetText(GradeName(row->Grade));
  BG->Sprite = RoundFrame(row->Grade);
  Icon->Sprite = Sprite::Find(row->Icon);
  Descr->SetText(Localized(row->DescrKey, row->StatValue));
  BonusStatText->SetText(FormatText("+{0}%", row->PassiveStat));
  UpdateButton();
  return true;
}

void SwordRuneInfoPopup::UpdateButton() {
  const int grade = FindSwordRune(swordRuneId)->Grade;
  const bool hasNextGrade = grade < HighestRuneGrade, canUpgrade = CanUpgradeRune(swordRuneId);
  Price->object->SetShown(hasNextGrade);
  if (const RuneUpgradeData* upgrade = FindRuneUpgrade(grade)) Price->SetText(NumberText(upgrade->EnhanceCost));
  UpgradeText->SetAnchoredPosition({0, hasNextGrade ? -19.0f : 0});
  EquipBtn->object->SetShown(!isSlotRune);
  UnEquipBtn->object->SetShown(isSlotRune);
  SetButtonSprite(*UpgradeBtn, canUpgrade ? GreenButton : GrayButton);
  UpgradeNotice->SetShown(canUpgrade);
}

void SwordRuneInfoPopup::Equip() {
  if (isSlotRune) return;
  const StatChange change;
  const int slot = popup->EquipSwordRune(swordRuneId);
  if (slot < 0) return ActivateRuneEquipMessage(Texts::NoFreeSlot, false);
  isSlotRune = true;
  slotIdx = slot;
  ActivateRuneEquipMessage(PlacedText, true);
  UpdateButton();
  change.AnnounceAlways();
}

void SwordRuneInfoPopup::UnEquip() {
  if (!std::exchange(isSlotRune, false)) return;
  const StatChange change;
  popup->UnequipSwordRune(swordRuneId);
  ActivateRuneEquipMessage(TakenOutText, false);
  UpdateButton();
  change.AnnounceAlways();
}

void SwordRuneInfoPopup::UpgradeRune() {
  if (FindSwordRune(swordRuneId)->Grade >= HighestRuneGrade) return Toast(HighestGradeText);
  if (!CanUpgradeRune(swordRuneId)) return Toast(Texts::NotEnough);
  const StatChange change;
  swordRuneId = UpgradeRuneGrade(swordRuneId, isSlotRune ? slotIdx : -1);
  SetInfo();
  Tween::KillOn(BG);
  BG->object->SetLocalScale(1.3f);
  Tween::Scale(BG, 1, 0.25f).Ease(Ease::OutBack).RealTime();
  popup->RefreshSwordRuneItems();
  change.Announce();
}

void SwordRuneInfoPopup::ActivateRuneEquipMessage(int text, bool isEquip) {
  MessageText->SetText(LocalizedText(text));
  PopMessage(MessageObj);
  Tween::KillOn(EquippedObj);
  EquippedObj->object->SetShown(isEquip);
  EquippedObj->object->SetLocalScale(2);
  EquippedObj->Opacity = 0;
  Tween::Fade(EquippedObj, 1, 0.2f).RealTime();
  Tween::Scale(EquippedObj, 1, 0.2f).RealTime();
}

// --- Fusion runes

bool FusionRuneInfo::SetInfo() {
  const FusionRuneData* row = FindFusionRune(swordRuneId);
  if (!row) return false;
  const int level = FusionRuneLevel(swordRuneId);
  SetLevelText(*Level, level);
  Name->SetText(LocalizedText(row->NameKey));
  BG->Sprite = RoundFrame(HighestRuneGrade);
  Icon->Sprite = Sprite::Find(row->Icon);
  Descr->SetText(Localized(row->Description, row->StatAt(0, level), row->StatAt(1, level)));
  BonusStatText->SetText(FormatText("+{0}%", row->PassiveAt(level)));
  return true;
}

void FusionRuneInfo::UpgradeRune() {
  Dismiss();
  popup->FusionBtn->Press();
  if (const SwordRuneFusion& altar = *popup->Popup->SwordRuneFusion; altar.object->IsShown())
    PressTab(altar.FusionRuneCategorys, swordRuneId - FirstFusionRune);
}

}  // namespace kestrune
