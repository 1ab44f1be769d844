#include "game/town/trips/DragonTripContent.h"
#include "game/town/trips/DragonTripRegion.h"
#include "game/town/trips/TripDragonItem.h"
#include "game/town/trips/TripRegionInfoPopup.h"
#include "game/town/trips/TripWidgets.h"
#include "game/town/trips/Trips.h"
#include "game/ui/AcceleratePopup.h"
#include "tests/game/town/TownTest.h"

namespace kestrune {

namespace {

class TownTrips : public TownTest {
 protected:
  TownTrips() { Map().DragonTripBtn->Press(); }

  void Choose(int region, int dragon) {
    trips.Regions.at(region)->Button->Press();
    popup.TripDragonItems.at(dragon)->Select->Press();
  }

  DragonTripContent& trips = *Town().DragonTrip;
  TripRegionInfoPopup& popup = *trips.RegionInfoPopup;
};

TEST_F(TownTrips, OnlyFreeDragonsOfThePlayerGoToOpenRegions) {
  trips.Regions[3]->Button->Press();
  EXPECT_FALSE(popup.object->IsShown());
  Choose(0, 0);
  popup.StartBtn->Press();
  for (const int dragon : {0, 3}) {
    Choose(1, dragon);
    popup.StartBtn->Press();
    EXPECT_EQ(TakeToast(), Text(80016));
  }
  EXPECT_EQ(Trips::DragonIn(1), nullptr);
}

TEST_F(TownTrips, ATripGathersByTheClockPaysOnceAndEndsInARest) {
  Choose(0, 1);
  popup.StartBtn->Press();
  const std::int64_t start = Now(), fruit = user.DragonFruit;
  for (const auto& [seconds, found, exp] :
       {std::tuple{299, "x2", "+0"}, {600, "x4", "+3000"}, {14399, "x94", "+70500"}, {14400, "x96", "+72000"}}) {
    popup.GetRewardBtn->Press();
    Skip(start + seconds - Now());
    EXPECT_EQ(popup.TripRewardItems[0]->RewardCount->Text(), found);
    EXPECT_EQ(popup.AddExp->Text(), exp);
  }
  EXPECT_EQ(user.DragonFruit, fruit);
  EXPECT_TRUE(trips.Regions[0]->Dot->IsShown());
  popup.GetRewardBtn->Press();
  popup.GetRewardBtn->Press();
  const TripDragon& dragon = user.TripDragonList[1];
  EXPECT_EQ(user.DragonFruit, fruit + 96);
  EXPECT_EQ(dragon.RestTime, NumberText(Now() + 3600));
  EXPECT_EQ(std::tuple(dragon.Region, dragon.LV, dragon.DragonExp), std::tuple(-1, 2, 12000));
}

TEST_F(TownTrips, TicketsAndAdsShortenTheRestOfTheChosenDragon) {
  for (TripDragon& dragon : user.TripDragonList) dragon.RestTime = NumberText(Now() + 3600);
  root->AddAccelerateTicket(100 - user.AccelerateTicket);
  Skip(1);
  EXPECT_FALSE(trips.Regions[0]->Dot->IsShown());
  Choose(0, 2);
  EXPECT_TRUE(popup.RestBtns->IsShown());
  popup.AdAccelerateBtn->Press();
  WaitUntil([this] { return user.DragonTripAd == 1; });
  popup.AccelerateBtn->Press();
  windows.AcceleratePopup->UseBtn->Press();
  Skip(1);
  EXPECT_EQ(user.AccelerateTicket, 94);
  EXPECT_TRUE(popup.StartBtn->object->IsShownInTree());
  EXPECT_TRUE(trips.Regions[0]->Dot->IsShown());
  EXPECT_FALSE(Trips::IsFree(user.TripDragonList[0]));
}

TEST_F(TownTrips, ExperienceStopsAtTheHighestLevel) {
  TripDragon& dragon = user.TripDragonList[0];
  Trips::AddExpToDragon(dragon, 1000000000);
  const int rest = dragon.DragonExp;
  Trips::AddExpToDragon(dragon, 72000);
  EXPECT_EQ(std::pair(dragon.LV, dragon.DragonExp), std::pair(20, rest));
  Choose(0, 0);
  EXPECT_EQ(popup.ExpText->Text(), "MAX");
}

}  // namespace

}  // namespace kestrune
