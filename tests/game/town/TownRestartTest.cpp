#include <gtest/gtest.h>

#include "engine/draw/Camera.h"
#include "engine/draw/Input.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/rules/TimeManager.h"
#include "game/state/SaveManager.h"
#include "game/town/TownContent.h"
#include "game/town/TownPopup.h"
#include "game/town/farm/FarmRules.h"
#include "game/town/fishing/FishingContent.h"
#include "game/town/fishing/FishingGaugeBtn.h"
#include "game/town/lumberyard/Lumberyard.h"
#include "game/town/restaurant/CookContent.h"
#include "game/town/trips/DragonTripContent.h"
#include "game/town/trips/TripDragonItem.h"
#include "game/town/trips/TripRegionInfoPopup.h"
#include "game/town/village/TownMap.h"
#include "game/ui/ContentUI.h"
#include "game/ui/RewardWindow.h"
#include "harness/BootedGame.h"
#include "harness/CraftsPlay.h"
#include "harness/Onlooker.h"

namespace kestrune {

namespace {

void Wait(float seconds) {
  BootedGame::RunUntil([] { return false; }, seconds);
}

UserData& StartInTown() {
  BootedGame::Start();
  EXPECT_TRUE(BootedGame::RunUntil([] { return BootedGame::IsIn("Stage"); }));
  Root::Instance()->LoadVillage(false);
  EXPECT_TRUE(BootedGame::RunUntil([] { return BootedGame::IsIn("Village"); }));
  Wait(1);
  ContentUI::Instance().CloseAllContent();
  return *Root::Instance()->UserData;
}

void Press(std::initializer_list<std::string_view> buttons) {
  for (const std::string_view name : buttons) EXPECT_TRUE(Onlooker::Press(name)) << name;
}

TEST(TownRestart, WhatWasStartedGoesOnWhileTheGameIsClosedForADay) {
  static std::int64_t now;
  now = 1790000000;
  BootedGame game({.clock = [] { return now; }});
  BootedGame::AcceptTerms();
  BootedGame::SaveAccount("ready-month");
  int labLevel = 0, houseLevel = 0;
  {
    const World world;
    const UserData& user = StartInTown();
    labLevel = user.LabDic.at(0).LV;
    houseLevel = user.FarmHouseLevel;
    Press({"FarmBtn", "FarmFields0", "SeedBtns0", "UseBtn", "Structures0", "LevelUpBtn"});
    ContentUI::Instance().DeactivateTown();
    Press({"DragonTripBtn", "Regions0"});
    ContentUI::Instance().TownPopup->TownContent->DragonTrip->RegionInfoPopup->TripDragonItems.at(0)->Select->Press();
    Press({"StartBtn"});
    ContentUI::Instance().DeactivateTown();
    Press({"LabBtn", "Items0", "UpgradeBtn"});
    Wait(2);
  }
  now += 86400;
  const World world;
  const UserData& user = StartInTown();
  const std::int64_t crops = user.DragonCrops, fruit = user.DragonFruit;
  Press({"FarmBtn", "FarmFields0"});
  EXPECT_EQ(user.DragonCrops, crops + 50 + FarmRules::LevelBonus(50, user.FarmLevel));
  EXPECT_EQ(user.FarmHouseLevel, houseLevel + 1);
  ContentUI::Instance().DeactivateTown();
  Press({"LabBtn"});
  EXPECT_EQ(user.LabDic.at(0).LV, labLevel + 1);
  ContentUI::Instance().DeactivateTown();
  Press({"DragonTripBtn", "Regions0", "GetRewardBtn"});
  EXPECT_EQ(user.DragonFruit, fruit + 96);
}

void CloseRewards() {
  RewardWindow& window = *Root::Instance()->HUD->RewardWindow;
  ASSERT_TRUE(BootedGame::RunUntil([&] { return window.object->IsShown(); }));
  window.object->Hide();
}

// Fish, Cook and Fell each play their craft once during its party, from the map and back to it.
void Fish() {
  Press({"FishingBtn", "StructureBtn", "LevelUpBtn"});
  const FishingContent& pond = *TownContent::Open().Fishing;
  TownContent::Open().ActivateFishing();
  Press({"BoostButton"});
  Wait(1);
  const Vec2 gauge = Root::Instance()->UICam->WorldToScreen(pond.GaugeBtn->object->WorldPosition());
  for (const auto kind : {InputEvent::Kind::TouchDown, InputEvent::Kind::TouchUp}) {
    Input::Add({.kind = kind, .position = gauge});
    Wait(0.5f);
  }
  CloseRewards();
  ContentUI::Instance().DeactivateTown();
}

void Cook() {
  Press({"RestaurantBtn", "BoostButton", "CookBtn"});
  Wait(3);
  Press({"CloseAnimButton"});
  ContentUI::Instance().DeactivateTown();
}

void Fell() {
  Press({"LumberyBtn"});
  ASSERT_TRUE(BootedGame::RunUntil([] { return bool(CraftsPlay::Yard()); }));
  CraftsPlay::Yard()->GameTime = 3;
  ASSERT_TRUE(BootedGame::RunUntil([] { return CraftsPlay::Yard()->IsPlaying(); }));
  Press({"BoostButton"});
  CraftsPlay::Steer({0, 1});
  CloseRewards();
}

auto Tickets() {
  const TownMap& map = *TownMap::Shown();
  return std::vector{std::string(map.FishingTicket->Text()), std::string(map.CookTicket->Text()),
                     std::string(map.LumberyTicket->Text())};
}

auto Yields(const UserData& user) {
  return std::tuple(user.Wood, user.Rock, user.FishingHammer, user.FishingPlayCnt, user.SpotUpgradeTime, user.Dishes,
                    user.Ingredients, user.CookExp, user.FishingBoostTime, user.CookBoostTime, user.LumberyBoostTime);
}

TEST(TownRestart, TheCraftsKeepTheirYieldsAndGetTicketsAndPartiesAgainTheNextDay) {
  using Texts = std::vector<std::string>;
  static std::int64_t now;
  now = 1790000000;
  BootedGame game({.clock = [] { return now; }});
  BootedGame::AcceptTerms();
  BootedGame::SaveAccount("ready-month");
  const auto playAll = [](const UserData& user) {
    const auto before = std::tuple(user.Wood, user.FishingPlayCnt, user.Dishes);
    EXPECT_EQ(Tickets(), (Texts{"(3/3)", "(3/3)", "(1/1)"}));
    Fish();
    Cook();
    Fell();
    EXPECT_GT(user.Wood, std::get<0>(before));
    EXPECT_EQ(user.FishingPlayCnt, std::get<1>(before) + 1);
    EXPECT_NE(user.Dishes, std::get<2>(before));
    for (const std::string& next : {user.FishingBoostTime, user.CookBoostTime, user.LumberyBoostTime})
      EXPECT_GT(std::stoll(next), now + 80000);
  };
  decltype(Yields(std::declval<UserData&>())) yields;
  int spotLevel = 0;
  {
    const World world;
    UserData& user = StartInTown();
    SaveManager::SetValue(user.FishingTicket, 3, UserData::DataType::Fishing);
    for (int id = 0; id < 5; ++id) SaveManager::SetListIdx(user.Ingredients, id, 20, UserData::DataType::Cook);
    Root::Instance()->AddFishingHammer(1000);
    RefreshTown();
    spotLevel = user.FishingSpotLevel;
    playAll(user);
    yields = Yields(user);
  }
  now += 300;
  {
    const World world;
    EXPECT_EQ(Yields(StartInTown()), yields);
    EXPECT_EQ(Tickets(), (Texts{"(2/3)", "(2/3)", "(0/1)"}));
  }
  now += 87000;
  const World world;
  const UserData& user = StartInTown();
  EXPECT_EQ(Yields(user), yields);
  playAll(user);
  EXPECT_EQ(user.FishingSpotLevel, spotLevel + 1);

  // The next reset comes while the map and the kitchen are shown.
  Press({"RestaurantBtn"});
  Root::Instance()->TimeManager->NowTime = now = std::stoll(user.NextDungeonResetTime) - 2;
  Wait(4);
  EXPECT_EQ(Tickets(), (Texts{"(3/3)", "(3/3)", "(1/1)"}));
  EXPECT_EQ(TownContent::Open().Cook->CookTicket->Text(), "(3/3)");
}

}  // namespace

}  // namespace kestrune
