/*
 * Opens the store in a running game and takes pictures of two of its pages and of the ad offer.
 * Purchasing, balance, tutorial step and buy count are set before the store opens, so the pages
 * can show them. The same round runs in both languages.
 */
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/shop/ADPopup.h"
#include "game/shop/InAppPurchase.h"
#include "game/shop/StorePopup.h"
#include "game/shop/store/StoreItem.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "harness/RunningGame.h"
#include "tours/Finger.h"
#include "tours/Tour.h"

namespace kestrune {

namespace {

Routine ShowStore(Tour& tour, int language) {
  const Ref<Root> root = RunningGame::Start(language);
  root->InApp->InitializePurchasing();
  root->UserData->Dia = 350;
  root->UserData->Tutorial = Tutorial::Costume;
  root->UserData->StoreBuyCountDic[1] = 5;
  ContentUI& content = ContentUI::Instance();
  // One Ref goes into the content, where ActivateStore needs it, and a copy stays here for the
  // taps on the category buttons.
  const auto store = content.StorePopup = Template::Find("Popup/StorePopup")->Make<StorePopup>(content.object);
  content.object->Show();
  content.ActivateStore({});
  co_await Seconds{0.6f};
  co_await Finger::Tap(store->CategoryBtn[StorePopup::DailyShop]->object);
  co_await Seconds{0.4f};
  tour.Picture("daily shop");
  co_await Finger::Tap(store->CategoryBtn[StorePopup::RubyPacks]->object);
  co_await Seconds{0.4f};
  tour.Picture("ruby packs");
  content.ActivateAd({});
  // Unlike the store, this popup is not made by the walk, so its opening is awaited rather than
  // assumed.
  co_await Until{[&content] { return IsOpen(content.ADPopup); }};
  co_await Seconds{0.6f};
  tour.Picture("ad offer");
}

}  // namespace

WALK(ShopStore) {
  co_await ShowStore(tour, RunningGame::DefaultLanguage);
}

WALK(ShopStoreInKorean) {
  co_await ShowStore(tour, RunningGame::Korean);
}

}  // namespace kestrune
