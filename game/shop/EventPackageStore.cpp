#include "game/shop/EventPackageStore.h"

#include "game/app/Pending.h"
#include "game/shop/StoreEventPackageItem.h"

namespace kestrune {

REGISTER(EventPackageStore);

void EventPackageStore::Initialize() {
  PENDING();
}

void EventPackageStore::UpdateEventPackItems() {
  for (const Ref<StoreEventPackageItem>& card : EventPackItems) card->Initialize();
}

}  // namespace kestrune
