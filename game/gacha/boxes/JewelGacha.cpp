#include "game/gacha/boxes/JewelGacha.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/growth/equipment/EquipmentFrame.h"
#include "game/growth/equipment/jewels/JewelInventory.h"
#include "game/growth/equipment/slots/SlotInfoPopup.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/quests/UIGuideTutorial.h"
#include "game/shop/StorePopup.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(JewelGacha);

std::string JewelGacha::KeyCountText(const BoxOffer& offer) {
  return FormatText(offer.IsAffordable() ? "{0} / {1}" : "<color=#FF0000>{0}</color> / {1}", offer.Balance(),
                    offer.Amount);
}

Ref<Sprite> JewelGacha::KeyIcon(int box) {
  return Sprite::Find(FormatText("icon_jewel_key_{0}", box + 1));
}

void JewelGacha::ShowPrices(int box) {
  const std::string first = KeyCountText(Kind().Offer(box, BoxButton::First));
  if (box == BoxKind::TopBox) return TenButtonPrice->SetText(first);
  OneButtonPrice1->SetText(first);
  OneButtonPrice2->SetText(KeyCountText(Kind().Offer(box, BoxButton::Second)));
  OneButtonIcon1->Sprite = OneButtonIcon2->Sprite = KeyIcon(box);
}

void JewelGacha::CheckStoreDot() {
  ContentUI::Instance().StorePopup->CheckJewelDot();
}

void JewelGacha::GuideAfterExit() {
  const Ref<SlotInfoPopup> slot = ContentUI::Instance().HeroPopup->EquipmentFrame->SlotInfoPopup;
  Root::Instance()->TutorialUI->ActivateHands(
      {[] { return ContentUI::Instance().StorePopup->CloseBtn; }, [slot] { return slot->SocketInventoryBtn; },
       [slot] { return slot->SocketInventory->EquipAllBtn; }},
      [] { Root::Instance()->IsOnTutorial = false; });
}

}  // namespace kestrune
