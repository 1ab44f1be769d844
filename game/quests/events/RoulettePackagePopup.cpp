/*
 * Lists the shop packages of one type beneath the roulette and hands out its free rubies.
 * Initialize keeps the roulette popup that opened it, because a claim has to refresh that window's
 * dot as well as the button here. Both windows read the same RPackFree in the user data, so
 * neither holds a state of its own.
 */
#include "game/quests/events/RoulettePackagePopup.h"

#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Root.h"
#include "game/hud/Notices.h"
#include "game/quests/events/EventWidgets.h"
#include "game/quests/events/RoulettePopup.h"
#include "game/rules/TimeManager.h"
#include "game/shop/PackageItem.h"
#include "game/shop/offers/FreeRubies.h"
#include "game/state/UserData.h"

namespace kestrune {

REGISTER(RoulettePackagePopup);

void RoulettePackagePopup::Initialize(Ref<RoulettePopup> roulette) {
  constexpr int RoulettePackages = 5;
  popup = roulette;
  Open();
  Scroll->SetVerticalPosition(1);
  PackageItem::List(*Scroll->Content->object, *PackageItemTemplate, PackageItem::RowsOfType(RoulettePackages));
  CheckDailyFree();
}

void RoulettePackagePopup::BindButtons() {
  RubyButton->OnClick.Add(this, &RoulettePackagePopup::TakeRubies);
  // Refreshes the button when the day changes while the popup stays open.
  Root::Instance()->TimeManager->OnChangeDay.Add(this, &RoulettePackagePopup::CheckDailyFree);
}

void RoulettePackagePopup::CheckDailyFree() {
  OfferFreeRubies(*RubyButton, Root::Instance()->UserData->RPackFree);
}

void RoulettePackagePopup::TakeRubies() {
  ClaimFreeRubies(Root::Instance()->UserData->RPackFree, Contents::ROULETTE_RUBY);
  CheckDailyFree();
  popup->CheckDailyFree();
  CheckNotices({Notice::Roulette});
}

}  // namespace kestrune
