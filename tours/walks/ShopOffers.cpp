/*
 * Goes through what the shop sells and gives away, from packages, passes and memberships to
 * offers, gifts and a whole test purchase, with pictures on the way. Apart from the purchase, each
 * walk starts a game ready for shopping, writes the user data it wants to show, makes the popup
 * and then has the content activate it. The data comes before the activation, and the popup must
 * already sit in its field by then. The purchase runs in a booted game instead, which brings its
 * own windows.
 */
#include "engine/base/Decimal.h"
#include "engine/device/LocalAds.h"
#include "engine/device/LocalStore.h"
#include "engine/device/ScriptedStore.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Root.h"
#include "game/data/Deployment.h"
#include "game/hud/HUD.h"
#include "game/net/RemoteData.h"
#include "game/shop/InAppPurchase.h"
#include "game/shop/PackageItem.h"
#include "game/shop/StoreEventPackageItem.h"
#include "game/shop/StorePopup.h"
#include "game/shop/costumes/CustomStore.h"
#include "game/shop/costumes/CustomStoreItem.h"
#include "game/shop/gifts/NotiRewardPopup.h"
#include "game/shop/gifts/OfflinePopup.h"
#include "game/shop/membership/MembershipInfoPopup.h"
#include "game/shop/membership/MembershipItem.h"
#include "game/shop/membership/MembershipPopup.h"
#include "game/shop/offers/EquipmentStepupPopup.h"
#include "game/shop/offers/FirstBuyPopup.h"
#include "game/shop/offers/OfferInfoPopup.h"
#include "game/shop/offers/TotalSpendPopup.h"
#include "game/shop/store/EventPackageListPopup.h"
#include "game/shop/store/EventPackageStore.h"
#include "game/shop/store/PackageStore.h"
#include "game/shop/tracks/FundContentPopup.h"
#include "game/shop/tracks/PassContentPopup.h"
#include "game/shop/tracks/TrackPage.h"
#include "game/shop/tracks/TrackWindow.h"
#include "game/social/mail/MailItem.h"
#include "game/social/mail/MailPopup.h"
#include "game/social/mail/OneMailInfo.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "harness/BootedGame.h"
#include "harness/Onlooker.h"
#include "harness/RunningGame.h"
#include "tours/Finger.h"
#include "tours/Tour.h"

namespace kestrune {

namespace {

// The Ref to the root is dropped on return, so the walks reach it again through Root::Instance(),
// which is why this has to run first.
ContentUI& StartShopping() {
  const Ref<Root> root = RunningGame::Start();
  root->InApp->InitializePurchasing();
  root->UserData->Tutorial = Tutorial::EquipmentSlot;
  ContentUI::Instance().object->Show();
  return ContentUI::Instance();
}

// The template path is built from the class name, so this works just for popups whose template is
// named after their class. The window is stored in the field passed in as well as returned: the
// content finds it there, and the caller can use it straight away.
template <class Window>
Ref<Window> Make(Ref<Window>& window) {
  const std::string path = "Popup/" + std::string(Window::StaticClass().name);
  return window = Template::Find(path)->template Make<Window>(ContentUI::Instance().object);
}

// The name is taken by value, so the routine has its own copy to use after the pause. The half
// second gives whatever was just opened time to appear.
Routine Photograph(Tour& tour, std::string name) {
  co_await Seconds{0.5f};
  tour.Picture(name);
}

}  // namespace

WALK(ShopPackages) {
  ContentUI& content = StartShopping();
  // Purchases already made, written before the store exists so that its pages can take them into
  // account from the start.
  Root::Instance()->UserData->IAPBuyCountDic = {{24, 1}, {32, 1}};
  Root::Instance()->UserData->DailyPackBuyCount.at(1) = 3;
  const auto store = Make(content.StorePopup);
  co_await NextFrame{};
  content.ActivateStore({});
  co_await Photograph(tour, "summon packages");
  co_await Finger::Tap(store->CategoryBtn[StorePopup::Packages]->object);
  co_await Photograph(tour, "packages");
  // The page is longer than the view, so it is photographed a second time at another scroll
  // position.
  store->Category[StorePopup::Packages]->Get<PackageStore>()->Scroll->SetVerticalPosition(0.15f);
  co_await Photograph(tour, "weekly and monthly packages");
  co_await Finger::Tap(store->CategoryBtn[StorePopup::EventPackages]->object);
  co_await Photograph(tour, "event packages");
  const auto events = store->Category[StorePopup::EventPackages]->Get<EventPackageStore>();
  co_await Finger::Tap(events->EventPackItems[1]->PackListButton->object);
  co_await Photograph(tour, "a chain");
  // The list is closed before moving to the next page, so it does not stand in the pictures that
  // follow.
  store->EventPackageListPopup->CloseBtn->Press();
  co_await Finger::Tap(store->CategoryBtn[StorePopup::Costumes]->object);
  const auto costumes = store->Category[StorePopup::Costumes]->Get<CustomStore>();
  co_await Finger::Tap(costumes->StoreItems[2]->object);
  co_await Photograph(tour, "costumes");
  co_await Finger::Tap(costumes->CategoryBtn[1]->object);
  // The items are looked up again after the change of category instead of being kept from before
  // the tap.
  co_await Finger::Tap(costumes->StoreItems[0]->object);
  co_await Photograph(tour, "haircuts");
  co_await Finger::Tap(costumes->TicketPackBtn->object);
  co_await Photograph(tour, "costume tickets");
}

WALK(ShopTracks) {
  ContentUI& content = StartShopping();
  UserData& user = *Root::Instance()->UserData;
  user.MaxStage = 45;
  user.StagePassReward = user.PlayerLevel = 20;
  user.LevelPass = user.BoxFund = 1;
  user.RubyFundLv = 3;
  user.RubyFundExp = 900;
  // Both popups are held as TrackWindow, so one loop can go through the tabs and the close button
  // of either. Only the way to open them differs, and that is chosen by comparing with the first
  // entry.
  const Ref<TrackWindow> windows[] = {Make(content.PassContentPopup), Make(content.FundContentPopup)};
  co_await NextFrame{};
  for (const Ref<TrackWindow>& window : windows) {
    // Shown anew on every turn, since the turn before ended with its window being closed.
    content.object->Show();
    window == windows[0] ? content.ActivatePassContent() : content.ActivateFundContent();
    for (const Ref<Button>& tab : window->PassButtons) {
      tab->Press();
      co_await Photograph(tour, window == windows[0] ? "pass" : "fund");
    }
    window->CloseBtn->Press();
  }
}

WALK(ShopMemberships) {
  ContentUI& content = StartShopping();
  Root& root = *Root::Instance();
  root.AddMembership1(1);
  root.AddMembership2(1);
  const auto window = Make(content.MembershipPopup);
  co_await NextFrame{};
  content.ActivateMemberShip();
  co_await Photograph(tour, "memberships");
  for (const int card : {1, 2, 3}) {
    co_await Finger::Tap(window->MembershipItems[card]->object);
    co_await Photograph(tour, "details");
    // The details have to go before the next card is tapped.
    window->MembershipInfoPopup->CloseBtn->Press();
  }
  window->CloseBtn->Press();
  root.HUD->ActivateMembershipLevelUp(2);
  // Together with the half second in Photograph the picture comes 2.2 seconds after the call.
  co_await Seconds{1.7f};
  co_await Photograph(tour, "level up");
}

WALK(ShopOffers) {
  ContentUI& content = StartShopping();
  Root& root = *Root::Instance();
  UserData& user = *root.UserData;
  // Counted from the game's StartTime and not from the clock of the machine, so it lies equally
  // far ahead on each run.
  user.Time_FirstBuyChar = std::to_string(RunningGame::StartTime + 2'345'678);
  const auto offer = Make(content.FirstBuyPopup);
  co_await NextFrame{};
  content.ActivateFirstBuyPopup(0, 53);
  co_await Photograph(tour, "companion");
  co_await Finger::Tap(offer->InfoBtn->object);
  co_await Photograph(tour, "companion details");
  // One popup serves all three offers and is activated again with other numbers, without being
  // dismissed in between. The companion and the dragon have separate buttons for their details.
  content.ActivateFirstBuyPopup(1, 55);
  co_await Photograph(tour, "dragon");
  co_await Finger::Tap(offer->UpgradeDragonInfoBtn->object);
  co_await Photograph(tour, "dragon details");
  content.ActivateFirstBuyPopup(2, 57);
  co_await Photograph(tour, "slots");
  offer->Dismiss();

  // The event is put straight into the remote data, and it has to be there before
  // ActivateTotalSpend.
  root.RemoteData->CurrentTotalSpendEvent = {0, "202501010000", "202501250000"};
  // Parsed from text because a binary floating-point number cannot hold 6.97 exactly. The result
  // is used without a check, so the text must be a valid number.
  user.TotalSpendPrice = *Decimal::Parse("6.97");
  user.TotalSpendRewardGet.at(0) = 1;
  const auto spending = Make(content.TotalSpendPopup);
  content.ActivateTotalSpend();
  co_await Photograph(tour, "total spend");
  co_await Finger::Tap(spending->InfoButton->object);
  co_await Photograph(tour, "total spend details");
  spending->Dismiss();

  Ref<EquipmentStepupPopup> ladder;
  user.EquipmentStepup = 1;
  // This window is kept in a local Ref and not in a field of the content, so it is shown and
  // initialized by hand where the others have an Activate call.
  Make(ladder)->object->Show();
  ladder->Initialize(&content);
  co_await Photograph(tour, "step-up offers");
}

WALK(ShopGifts) {
  ContentUI& content = StartShopping();
  // In the past, 12,345 before StartTime, which is the absence the reward is reckoned from.
  Root::Instance()->UserData->OfflineTime = std::to_string(RunningGame::StartTime - 12'345);
  const auto offline = Make(content.OfflinePopup);
  content.ActivateOfflinePopup();
  co_await Photograph(tour, "offline reward");
  offline->Dismiss();
  // The returned Ref is not needed, as Make has already put the window into the content.
  Make(content.NotiRewardPopup);
  content.ActivateNotiRewardPopup(0);
  co_await Photograph(tour, "gift box");
  LocalAds ads;
  const auto ad = ads.Load("");
  // The result may be asked for only after the load has been awaited.
  co_await ad;
  ad.Result()->Show([] {});
  co_await Photograph(tour, "card in the place of an advertisement");
}

// From the ruby pack through the payment and the mailbox to the rubies.
WALK(MailAfterAPurchase) {
  BootedGame game;
  // The local store takes the place of the store before the game boots, so the whole purchase runs
  // against it.
  Store::Use<LocalStore>(Deployment::Get("STORE_NOTICE_URL"));
  co_await game.Play("ready-month");
  const Root& root = *Root::Instance();
  ContentUI& content = ContentUI::Instance();
  content.object->Show();
  content.ActivateStore({});
  content.StorePopup->CategoryBtn[StorePopup::Packages]->Press();
  content.StorePopup->Category[StorePopup::Packages]->Get<PackageStore>()->monthlyItems[1]->BuyBtn->Press();
  co_await Photograph(tour, "test purchase");
  // From here on buttons are pressed by name, because the payment notice is not one of the popups
  // the walk holds.
  Onlooker::Press("Pay");
  co_await Photograph(tour, "paid");
  Onlooker::Press("OKBtn");
  co_await Photograph(tour, "mailbox");
  MailPopup& mailbox = *root.HUD->MailPopup;
  // Opens the first mail in the list and takes it for the one from the purchase; at(0) fails if
  // the mailbox is empty.
  co_await Finger::Tap(mailbox.MailItemView->Items().at(0)->object->Get<MailItem>()->GetMailBtn->object);
  co_await Photograph(tour, "one mail");
  co_await Finger::Tap(mailbox.OneMailInfo->GetMailBtn->object);
  co_await Seconds{1};
  co_await Photograph(tour, "claimed");
  // The choice of store is shared and outlasts this walk, so the scripted one is put in place for
  // whatever runs next.
  Store::Use<ScriptedStore>();
}

}  // namespace kestrune
