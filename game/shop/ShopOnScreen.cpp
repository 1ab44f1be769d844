#include "game/arena/PVPStorePopup.h"
#include "game/arena/PVPUI.h"
#include "game/guild/GuildStorePopup.h"
#include "game/rules/OnScreen.h"
#include "game/shop/StorePopup.h"
#include "game/shop/membership/MembershipPopup.h"
#include "game/shop/tracks/FundContentPopup.h"
#include "game/shop/tracks/PassContentPopup.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

void OnScreen::RefreshPass(Item) {
  if (const auto window = ContentUI::Instance().PassContentPopup; IsOpen(window)) window->RefreshPage();
}

void OnScreen::RefreshFund(Item) {
  if (const auto window = ContentUI::Instance().FundContentPopup; IsOpen(window)) window->RefreshPage();
}

void OnScreen::RefreshMemberships() {
  if (const auto window = ContentUI::Instance().MembershipPopup; IsOpen(window)) window->CheckMembershipStatus();
}

void OnScreen::RefillStores() {
  if (const auto window = ContentUI::Instance().StorePopup; IsOpen(window)) window->InitializeStoreItems();
  if (const auto window = ContentUI::Instance().GuildStorePopup; IsOpen(window)) window->InitializeStoreItems();
  if (const auto lobby = ContentUI::Instance().PVPUI; IsOpen(lobby) && IsOpen(lobby->StorePopup))
    lobby->StorePopup->InitializeStoreItems();
}

void OnScreen::RefreshPackages() {
  if (const auto window = ContentUI::Instance().StorePopup; IsOpen(window)) window->RefreshAfterReset();
}

}  // namespace kestrune
