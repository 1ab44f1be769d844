#include "game/app/Root.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/hud/HUD.h"
#include "game/shop/ADPopup.h"
#include "game/shop/StorePopup.h"
#include "game/shop/gifts/NotiRewardPopup.h"
#include "game/shop/gifts/OfflinePopup.h"
#include "game/shop/membership/MembershipPopup.h"
#include "game/shop/offers/FirstBuyPopup.h"
#include "game/shop/offers/TotalSpendPopup.h"
#include "game/shop/tracks/FundContentPopup.h"
#include "game/shop/tracks/PassContentPopup.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/ContentUIOpening.h"

namespace kestrune {

void ContentUI::ActivateStore(Action backAction) {
  PlayOpeningSound();
  Open(StorePopup);
  StorePopup->BackButtonAction = std::move(backAction);
}
void ContentUI::DeactivateStore() {
  Close(StorePopup, Container::Hide);
  Root::Instance()->HUD->CheckShopNotice();
}

void ContentUI::ActivatePassContent() {
  Open(PassContentPopup);
}
void ContentUI::DeactivatePassContent() {
  Close(PassContentPopup, Container::Hide);
}

void ContentUI::ActivateFundContent() {
  Open(FundContentPopup);
}
void ContentUI::DeactivateFundContent() {
  Close(FundContentPopup, Container::Hide);
}

void ContentUI::ActivateMemberShip() {
  Open(MembershipPopup);
}
void ContentUI::DeactivateMemberShip() {
  Close(MembershipPopup, Container::Hide);
}

void ContentUI::ActivateTotalSpend() {
  OpenOnFirstUse(TotalSpendPopup);
}
void ContentUI::DeactivateTotalSpend() {
  Discard(TotalSpendPopup, Container::Hide);
}

void ContentUI::ActivateFirstBuyPopup(int kind, int productID) {
  Open(FirstBuyPopup, [&](auto& window) {
    window.Initialize(this);
    if (kind == 0) window.InitWithCharacter(productID);
    if (kind == 1) window.InitWithDragon(productID);
    if (kind == 2) window.InitWithSlotUpgrade(productID);
  });
  // The window of an offer that is over closes itself before Open puts it on the popup stack, so it is taken off here.
  if (!IsOpen(FirstBuyPopup)) DeactivateFirstBuyPopup();
}
void ContentUI::DeactivateFirstBuyPopup() {
  Close(FirstBuyPopup, IsOpen(DragonPopup) || IsOpen(HeroPopup) ? Container::Keep : Container::Hide);
}

void ContentUI::ActivateOfflinePopup() {
  Open(OfflinePopup);
}
void ContentUI::DeactivateOfflinePopup() {
  Close(OfflinePopup, Container::Hide);
}

void ContentUI::ActivateNotiRewardPopup(int step) {
  NotiRewardPopup->object->Show();
  NotiRewardPopup->Initialize(step);
}
void ContentUI::DeactivateNotiRewardPopup() {
  if (NotiRewardPopup) NotiRewardPopup->object->Hide();
  HideIfEmpty();
}

void ContentUI::ActivateAd(Action rewardAction) {
  if (Root::Instance()->UserData->ADFree >= 1) return rewardAction.Run();
  OpenOnFirstUse(ADPopup, [=, this](auto& window) { window.Initailize(this, rewardAction); });
}
void ContentUI::DeactivateAd() {
  Discard(ADPopup, Container::Keep);
}

}  // namespace kestrune
