#include "game/growth/cards/CardInfo.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/Localized.h"
#include "game/app/Texts.h"
#include "game/growth/cards/CardTab.h"
#include "game/ui/Messages.h"
#include "game/ui/PopupManager.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(CardInfo);

void CardInfo::OnCreate() {
  EquipBtn->OnClick.Add(this, &CardInfo::Equip);
  UnEquipBtn->OnClick.Add(this, &CardInfo::UnEquip);
  UpgradeBtn->OnClick.Add(this, &CardInfo::Upgrade);
  CloseBtn->OnClick.Add(this, &CardInfo::Close);
}

void CardInfo::Initialize(Ref<CardTab> tab, int id) {
  frame = tab;
  cardId = id;
  msgSec.Kill();
  MessageObj->SetLocalScale(0);
  EquippedObj->object->SetLocalScale(1);
  EquippedObj->Opacity = 1;
  SetInfo();
}

void CardInfo::SetInfo() {
  // A card that is not owned is shown as a new one.
  const Card* owned = frame->Cards().Owned(cardId);
  const Card card = owned ? *owned : Card{};
  ShowFacts(cardId, card.LV);
  ShowCardExp(&card, *GaugeText, *Gauge);
  UpdateButton();
}

void CardInfo::UpdateButton() {
  const CardCollection cards = frame->Cards();
  const bool isOwned = cards.Owned(cardId), isEquipped = isOwned && cards.IsEquipped(cardId);
  SetButtonSprite(*EquipBtn, isOwned ? RedButton : GrayButton);
  EquipBtn->object->SetShown(!isEquipped);
  UnEquipBtn->object->SetShown(isEquipped);
  EquippedObj->object->SetShown(isEquipped);
  SetButtonSprite(*UpgradeBtn, cards.CanLevelUp(cardId) ? GreenButton : GrayButton);
  UpgradeNotice->SetShown(cards.CanLevelUp(cardId));
}

bool CardInfo::CheckOwned() const {
  if (frame->Cards().Owned(cardId)) return true;
  Toast(GetTraits().NotOwnedText);
  return false;
}

void CardInfo::Equip() {
  if (!CheckOwned()) return;
  frame->Equip(cardId,
               [this](bool done) { ActivateEquipMessage(done ? GetTraits().EquippedText : Texts::NoFreeSlot, done); });
  UpdateButton();
}

void CardInfo::UnEquip() {
  frame->Unequip(cardId);
  ActivateEquipMessage(GetTraits().UnequippedText, false);
  UpdateButton();
}

void CardInfo::Upgrade() {
  if (!CheckOwned()) return;
  frame->Upgrade(cardId);
  SetInfo();
}

void CardInfo::ActivateEquipMessage(int text, bool isEquip) {
  msgSec.Kill();
  MessageText->SetText(LocalizedText(text));
  MessageObj->SetLocalScale(0);
  EquippedObj->object->SetShown(isEquip);
  EquippedObj->object->SetLocalScale(GetTraits().StampScale);
  EquippedObj->Opacity = 0;
  msgSec = Tween::Sequence()
               .Append(Tween::Fade(EquippedObj, 1, 0.2f))
               .Join(Tween::Scale(EquippedObj, 1, 0.2f))
               .Join(Tween::Scale(MessageObj, 1, 0.25f))
               .Wait(1)
               .Append(Tween::Scale(MessageObj, 0, 0.15f))
               .RealTime();
}

void CardInfo::Close() {
  if (!object->IsShown()) return;
  object->Hide();
  if (PopupManager* popups = PopupManager::Instance()) popups->RemovePopup(this);
}

void CardInfo::OnBackButtonPressed() {
  CloseBtn->Press();
}

}  // namespace kestrune
