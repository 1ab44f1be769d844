/*
 * Lists the packages of one chain and marks how far the player has come in it. Initialize stores
 * the chain's index, which UpdateItems uses to find the chain in the shop's event tab.
 */
#include "game/shop/store/EventPackageListPopup.h"

#include "engine/ui/ScrollView.h"
#include "game/shop/StoreEventPackageItem.h"
#include "game/shop/StorePopup.h"
#include "game/shop/store/EventPackageStore.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(EventPackageListPopup);

void EventPackageListPopup::Initialize(int index) {
  idx = index;
  BindUIEventListener();
  UpdateItems();
  Scroll->SetVerticalPosition(1);
}

void EventPackageListPopup::UpdateItems() {
  // The window has to sit below a StorePopup in the scene, as the chains are read from that shop's
  // cards. A negative index becomes huge in the cast and so also yields an empty list.
  const auto& chains = object->GetInParents<StorePopup>()
                           ->Category.at(StorePopup::EventPackages)
                           ->Get<EventPackageStore>()
                           ->EventPackItems;
  const std::vector<int> ids = std::size_t(idx) < chains.size() ? chains[idx]->IAPList : std::vector<int>();
  PackItemList = ShowEntries<StoreEventPackageItem>(*Scroll->Content->object, *PackItemPrefab, ids.size());
  if (ids.empty()) return;
  // The last one stays on sale.
  const auto next = std::find_if_not(ids.begin(), ids.end() - 1, StoreEventPackageItem::IsBoughtItem) - ids.begin();
  // In a chain of four with the first two bought, next is 2: cards 0 and 1 are sold out, card 2
  // can be bought and card 3 waits. The fixed product must be set before Initialize, and the
  // sold-out or waiting state after it.
  for (int i = 0; i < std::ssize(ids); ++i) {
    StoreEventPackageItem& card = *PackItemList[i];
    card.FixIAPID = true;
    card.IAP_ID = ids[i];
    card.Initialize();
    card.SetButtonCanBuy();
    if (i < next) card.ActivateSoldOut();
    if (i > next) card.SetButtonCantBuy();
  }
}

}  // namespace kestrune
