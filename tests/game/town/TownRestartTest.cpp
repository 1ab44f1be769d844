#include <gtest/gtest.h>

#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/state/SaveManager.h"
#include "game/town/TownContent.h"
#include "game/town/TownPopup.h"
#include "game/town/farm/FarmRules.h"
#include "game/town/trips/DragonTripContent.h"
#include "game/town/trips/TripDragonItem.h"
#include "game/town/trips/TripRegionInfoPopup.h"
#include "game/ui/ContentUI.h"
#include "harness/BootedGame.h"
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
  int labLevel = 0;
  {
    const World world;
    labLevel = StartInTown().LabDic.at(0).LV;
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
  EXPECT_EQ(user.FarmHouseLevel, 2);
  ContentUI::Instance().DeactivateTown();
  Press({"LabBtn"});
  EXPECT_EQ(user.LabDic.at(0).LV, labLevel + 1);
  ContentUI::Instance().DeactivateTown();
  Press({"DragonTripBtn", "Regions0", "GetRewardBtn"});
  EXPECT_EQ(user.DragonFruit, fruit + 96);
}

}  // namespace

}  // namespace kestrune
