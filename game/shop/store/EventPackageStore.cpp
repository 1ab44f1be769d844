/*
 * Prepares the tab of chained packages: scrolls to the top, offers the daily gift and initializes
 * the cards already placed in the scene. Each of the last two steps can also be called alone.
 */
#include "game/shop/store/EventPackageStore.h"

#include "engine/ui/ScrollView.h"
#include "game/app/Root.h"
#include "game/net/RemoteData.h"
#include "game/shop/StoreEventPackageItem.h"
#include "game/shop/StorePopup.h"
#include "game/shop/store/StoreDailyFreeItem.h"
#include "game/state/UserData.h"

namespace kestrune {

REGISTER(EventPackageStore);

void EventPackageStore::Initialize() {
  Scroll->SetVerticalPosition(1);
  OfferGift();
  UpdateEventPackItems();
}

// The gift is given the counter as a member pointer, and the callback refreshes the shop's dot for
// it.
void EventPackageStore::OfferGift() {
  FreeItem->Offer(Item::Dia, Root::Instance()->RemoteData->DailyFreeDia, &UserData::EventPackFree,
                  [this] { object->GetInParents<StorePopup>()->CheckEventPackFreeDot(); });
}

void EventPackageStore::UpdateEventPackItems() {
  for (const Ref<StoreEventPackageItem>& card : EventPackItems) card->Initialize();
}

}  // namespace kestrune
