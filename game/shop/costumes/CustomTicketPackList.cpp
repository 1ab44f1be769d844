#include "game/shop/costumes/CustomTicketPackList.h"

#include "engine/ui/ScrollView.h"
#include "game/app/Root.h"
#include "game/net/RemoteData.h"
#include "game/shop/PackageItem.h"
#include "game/shop/StorePopup.h"
#include "game/shop/costumes/CustomStore.h"
#include "game/shop/store/StoreDailyFreeItem.h"
#include "game/state/UserData.h"

namespace kestrune {

REGISTER(CustomTicketPackList);

namespace {

constexpr int TicketPacks = 12;

}  // namespace

void CustomTicketPackList::Initialize() {
  InitPackItems();
  Scroll->SetVerticalPosition(1);
}

void CustomTicketPackList::InitPackItems() {
  const auto checkDots = [this] {
    object->GetInParents<StorePopup>()->CheckCostumeFreeDot();
    object->GetInParents<CustomStore>()->CheckCostumeFreeDot();
  };
  FreeItem->Offer(Item::CostumeTicket, Root::Instance()->RemoteData->DailyFreeCostumeTicket, &UserData::CostumeFree,
                  checkDots);
  PackageItemList = PackageItem::List(*PackList, *PackageItemPrefab, PackageItem::RowsOfType(TicketPacks));
}

}  // namespace kestrune
