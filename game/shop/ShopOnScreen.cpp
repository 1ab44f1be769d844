#include "game/app/Pending.h"
#include "game/guild/GuildStorePopup.h"
#include "game/rules/OnScreen.h"
#include "game/shop/MembershipPopup.h"
#include "game/shop/StorePopup.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

void OnScreen::RefreshPass(Item) {
  PENDING();
}

void OnScreen::RefreshFund(Item) {
  PENDING();
}

void OnScreen::RefreshMemberships() {
  const auto window = ContentUI::Instance().MembershipPopup;
  if (!IsOpen(window)) return;
  window->CheckMembershipStatus();
  window->CheckMemberShipRewardDot();
  // The button of its information popup.
  PENDING();
}

void OnScreen::RefillStores() {
  if (const auto window = ContentUI::Instance().StorePopup; IsOpen(window)) window->InitializeStoreItems();
  if (const auto window = ContentUI::Instance().GuildStorePopup; IsOpen(window)) window->InitializeStoreItems();
  // The shop of the arena.
  PENDING();
}

void OnScreen::RefreshPackages() {
  PENDING();
}

}  // namespace kestrune
