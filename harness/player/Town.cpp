// The town's buildings, but for the farm.
#include "game/data/records/DragonTripData.h"
#include "game/rules/TownTasks.h"
#include "game/town/BoostParty.h"
#include "game/town/TownClock.h"
#include "game/town/TownContent.h"
#include "game/town/TownPopup.h"
#include "game/town/fishing/FishingContent.h"
#include "game/town/fishing/FishingGaugeBtn.h"
#include "game/town/fishing/FishingSpot.h"
#include "game/town/fishing/FishingSpotInfoPopup.h"
#include "game/town/lab/LabContent.h"
#include "game/town/lab/LabItem.h"
#include "game/town/lab/Research.h"
#include "game/town/lumberyard/FieldLayout.h"
#include "game/town/lumberyard/LumberPlayer.h"
#include "game/town/lumberyard/Lumberyard.h"
#include "game/town/lumberyard/MiningField.h"
#include "game/town/restaurant/CookContent.h"
#include "game/town/temple/TempleBuffItem.h"
#include "game/town/temple/TempleContent.h"
#include "game/town/trips/DragonTripContent.h"
#include "game/town/trips/DragonTripRegion.h"
#include "game/town/trips/TripDragonItem.h"
#include "game/town/trips/TripRegionInfoPopup.h"
#include "game/town/trips/Trips.h"
#include "game/town/village/TownMap.h"
#include "game/ui/AccerateTimeType.h"
#include "game/ui/RewardWindow.h"
#include "game/ui/TimedUpgrade.h"
#include "harness/CraftsPlay.h"
#include "harness/player/Errands.h"
#include "harness/player/Screen.h"

namespace kestrune::autoplay {

namespace {

const TownContent& Screens() {
  return *Windows().TownPopup->TownContent;
}

// To the nearest tree or rock that stands.
Vec2 WayToNextTree(const Lumberyard& yard) {
  const FieldLayout& field = yard.Field->Layout;
  const Vec2 position = yard.Player()->object->WorldPosition();
  Vec2 nearest{1e6f, 0};
  for (int cell = 0; cell < std::ssize(field.cells); ++cell)
    if (const Vec2 way = field.Position(cell) - position;
        !field.cells[cell].isTaken && field.cells[cell].kind <= FieldCell::Rock && way.Length() < nearest.Length())
      nearest = way;
  return nearest;
}

// -1 for none.
int CheapestResearch() {
  int cheapest = -1;
  for (int id = 0; id < std::ssize(Screens().Lab->Items); ++id)
    if (const Research research(id); !research.IsLocked() && !research.IsMaxLevel() && research.CanAfford() &&
                                     (cheapest < 0 || research.Price() < Research(cheapest).Price()))
      cheapest = id;
  return cheapest;
}

}  // namespace

Routine StartParty(Hand& hand, Ref<BoostParty> party) {
  if (Sees(party->BoostHandAnim))
    co_await hand.Use("town party", party->BoostButton, [party] { return party->IsBoostMode(); });
}

Routine VisitLumberyard(Hand& hand) {
  co_await Enter(hand, TownMap::Shown()->LumberyBtn);
  co_await FellTrees(hand);
}

Routine FellTrees(Hand& hand) {
  constexpr float LongestRun = 300;
  const std::int64_t before = User().Wood + User().Rock;
  co_await hand.Wait("the run", [] { return CraftsPlay::Yard() && CraftsPlay::Yard()->IsPlaying(); });
  const Ref<Lumberyard> yard = CraftsPlay::Yard();
  co_await StartParty(hand, yard->Party);
  for (const double end = Time::RealNow() + LongestRun; yard && yard->IsPlaying() && Time::RealNow() < end;)
    co_await hand.Steer(WayToNextTree(*yard));
  hand.ReleaseStick();
  co_await hand.Wait("the way back", [] { return !IsInLumberyard() && !IsTravelling(); });
  co_await RealSeconds{1};
  if (User().Wood + User().Rock > before) ++hand.Log.Used["lumberyard"];
}

Routine VisitLab(Hand& hand) {
  constexpr int MostResearches = 4;
  co_await Enter(hand, TownMap::Shown()->LabBtn);
  const LabContent& lab = *Screens().Lab;
  for (int started = 0; started < MostResearches && User().UpgradingLab < 0 && CheapestResearch() >= 0; ++started) {
    co_await hand.Tap(lab.Items.at(CheapestResearch())->button);
    co_await hand.Use("lab", lab.UpgradeBtn, Changes(User().UpgradingLab));
    co_await Hurry(hand, TimedUpgrade(AccerateTimeType::Lab), User().LabAd, lab.AdAccelerateBtn, lab.AccelerateBtn);
  }
}

// All cards are kept but the lowest.
Routine VisitTemple(Hand& hand) {
  constexpr int MostMeals = 60;
  const UserData& user = User();
  co_await Enter(hand, TownMap::Shown()->TempleBtn);
  const TempleContent& temple = *Screens().Temple;
  const auto grade = [&user](int slot) { return user.TempleCard.at(slot) < 0 ? -1 : user.TempleCardGrade.at(slot); };
  for (int meals = 0; meals < MostMeals && user.DragonCrops >= TownTasks::CropsForABlessing; ++meals) {
    int lowest = 0;
    for (int slot = 0; slot < std::ssize(temple.Cards); ++slot)
      if (!temple.Cards[slot]->IsLocked() && grade(slot) < grade(lowest)) lowest = slot;
    for (int slot = 0; slot < std::ssize(temple.Cards); ++slot)
      if (const TempleBuffItem& card = *temple.Cards[slot];
          !card.IsLocked() && grade(slot) >= 0 && card.Chained() == (slot == lowest))
        co_await hand.Tap(card.ChainButton);
    co_await hand.Use("temple", temple.ChangeStatBtn, Changes(user.DragonCrops));
    co_await Until{[&temple] { return !temple.AreCardsTurning(); }};
  }
}

Routine SendDragons(Hand& hand) {
  co_await Enter(hand, TownMap::Shown()->DragonTripBtn);
  const DragonTripContent& screen = *Screens().DragonTrip;
  const TripRegionInfoPopup& popup = *screen.RegionInfoPopup;
  for (const Ref<DragonTripRegion>& region : screen.Regions) {
    if (!Sees(region) || !region->IsOpen()) continue;
    const int id = region->Data().ID;
    const TripDragon* traveller = Trips::DragonIn(id);
    if (traveller ? TownClock::Until(traveller->TripTime) > 0 : !Trips::HasFreeDragon()) continue;
    co_await hand.Tap(region->Button);
    if (traveller) co_await hand.Claim("trip reward", popup.GetRewardBtn);
    for (const Ref<TripDragonItem>& item : std::vector(popup.TripDragonItems)) {
      if (Trips::DragonIn(id) || Sees(item->Locked) || !Trips::IsFree(*Trips::Find(item->Idx))) continue;
      co_await hand.Tap(item->Select);
      co_await hand.Use("trip", popup.StartBtn, [id] { return Trips::DragonIn(id) != nullptr; });
    }
    co_await hand.Tap(popup.CloseBtn);
  }
}

Routine GoFishing(Hand& hand) {
  constexpr int MostCasts = 6;
  const UserData& user = User();
  co_await Enter(hand, TownMap::Shown()->FishingBtn);
  const FishingContent& pond = *Screens().Fishing;
  if (user.FishingTicket > 0) co_await StartParty(hand, pond.Party);
  for (int casts = 0; casts < MostCasts && user.FishingTicket > 0; ++casts) {
    co_await hand.Hold(pond.GaugeBtn->object, [] { return true; }, 0.7f);
    co_await hand.Wait("the catch", [] { return Sees(Hud().RewardWindow); }, 30);
    ++hand.Log.Used["fishing"];
  }
  if (FishingSpot::IsUpgrading() || FishingSpot::IsAtHighestLevel() || user.FishingHammer < FishingSpot::Price())
    co_return;
  co_await hand.Tap(pond.StructureBtn);
  co_await hand.Use("fishing spot", pond.Popup->LevelUpBtn, Changes(user.FishingHammer));
}

Routine Cook(Hand& hand) {
  co_await Enter(hand, TownMap::Shown()->RestaurantBtn);
  const CookContent& kitchen = *Screens().Cook;
  const auto canCook = [] { return User().CookTicket > 0 && TownTasks::HasIngredients(*Root::Instance()); };
  if (canCook()) co_await StartParty(hand, kitchen.Party);
  while (canCook()) {
    co_await hand.Use("cooking", kitchen.CookBtn, Changes(User().CookTicket));
    co_await hand.Tap(kitchen.CloseAnimButton);
  }
}

}  // namespace kestrune::autoplay
