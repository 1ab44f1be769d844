// What several errands do alike.
#include "game/shop/coins/CoinShop.h"
#include "game/shop/coins/CoinShopItem.h"
#include "game/town/Village.h"
#include "game/town/VillagePlayer.h"
#include "game/town/village/TownMap.h"
#include "game/ui/TimedUpgrade.h"
#include "harness/player/Errands.h"
#include "harness/player/Screen.h"

namespace kestrune::autoplay {

namespace {

// The camera follows the avatar for a while, also after an arrival.
Routine CameraToRest(const Object& sign) {
  for (Vec2 before; Distance(std::exchange(before, ScreenPosition(sign)), ScreenPosition(sign)) > 1;)
    co_await RealSeconds{0.2f};
}

}  // namespace

Site PresentSite() {
  if (!Village::Instance()) return Site::Stage;
  return TownMap::Shown() ? Site::Town : Site::Guild;
}

Routine GoTo(Hand& hand, Site site) {
  if (site == Site::Gate) site = Site::Stage;
  if (PresentSite() == site) co_return;
  const HUD& hud = Hud();
  co_await hand.Tap(site == Site::Town    ? hud.TownButton
                    : site == Site::Guild ? hud.GuildButton
                                          : hud.VillageExitBtn->Get<Button>());
  co_await hand.Wait("the arrival", [site] { return !IsTravelling() && PresentSite() == site; });
  hand.Begin();
}

Routine Enter(Hand& hand, Ref<Button> sign) {
  constexpr int MostSteps = 120, StepsAside = 5;
  const Ref<Object> avatar = Village::Instance()->player->object;
  for (int step = 0, aside = 0; step < MostSteps; ++step, --aside) {
    if (TouchPoint(*sign->object)) {
      hand.ReleaseStick();
      co_await CameraToRest(*sign->object);
      // The camera may have carried the sign out of sight.
      if (TouchPoint(*sign->object)) break;
    }
    co_await hand.Wait("a free screen", [] { return !Overlay(); });
    const Vec2 before = avatar->WorldPosition(), way = Vec2(sign->object->WorldPosition()) - before;
    co_await hand.Steer(aside > 0 ? Vec2{way.y, -way.x} : way);
    // Something stands in the way.
    if (aside <= 0 && step > 0 && (Vec2(avatar->WorldPosition()) - before).Length() < 0.3f) aside = StepsAside;
  }
  hand.ReleaseStick();
  co_await hand.Tap(sign);
}

Routine Hurry(Hand& hand, TimedUpgrade wait, const int& adsLeft, Ref<Button> ad, Ref<Button> tickets) {
  // A player reads first what has come in place of the button that he has tapped.
  co_await RealSeconds{1};
  constexpr int ShortWait = 120, SecondsPerTicket = 300;
  while (wait.Remaining() > ShortWait && adsLeft > 0) co_await hand.Use("speed-up ad", ad, Changes(adsLeft));
  const std::int64_t covered = std::int64_t(User().AccelerateTicket) * SecondsPerTicket;
  if (wait.Remaining() > ShortWait && covered >= wait.Remaining())
    co_await hand.Use("speed-up tickets", tickets, Changes(User().AccelerateTicket));
  // The game notices the end with its next second.
  if (!wait.IsRunning()) co_await RealSeconds{2};
}

Routine SpendCoins(Hand& hand, std::string content, Ref<CoinShop> shop, const int& coins) {
  constexpr int Rounds = 3;
  for (int round = 0; round < Rounds; ++round)
    for (const Ref<CoinShopItem>& item : std::vector(shop->StoreItems))
      if (!Sees(item->Locked) && !Sees(item->SoldOut) && coins >= item->storeData->Price)
        co_await hand.Claim(content, item->BuyBtn);
}

}  // namespace kestrune::autoplay
