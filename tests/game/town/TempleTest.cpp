#include "engine/base/Settings.h"
#include "game/town/farm/FarmContent.h"
#include "game/town/temple/TempleBuffItem.h"
#include "game/town/temple/TempleContent.h"
#include "game/town/temple/TempleProbabilityPopup.h"
#include "tests/game/town/TownTest.h"

namespace kestrune {

namespace {

class TownTemple : public TownTest {
 protected:
  TownTemple() { Map().TempleBtn->Press(); }

  TempleContent& temple = *Town().Temple;
};

TEST_F(TownTemple, RefusalsSpendNothing) {
  root->AddDragonCrops(239 - user.DragonCrops);
  temple.ChangeStatBtn->Press();
  EXPECT_EQ(TakeToast(), Text(100024));
  root->AddDragonCrops(1);
  for (int slot = 0; slot < 3; ++slot) temple.Cards[slot]->ChainButton->Press();
  temple.ChangeStatBtn->Press();
  EXPECT_EQ(TakeToast(), Text(102035));
  EXPECT_EQ(std::pair(user.DragonCrops, user.TempleExp), std::pair(240, 0));
  temple.GetCropBtn->Press();
  EXPECT_TRUE(Town().Farm->object->IsShownInTree() && !temple.object->IsShown());
}

TEST_F(TownTemple, TheMealComesFirstSoANewSlotIsDrawnAndAChainedOneIsKept) {
  user.TempleLevel = 4;
  user.TempleExp = 39840;
  temple.Cards[1]->ChainButton->Press();
  // The player goes on with another phone.
  Settings::DeleteAll();
  user.SetSaveData(UserData::DataType::Temple, user.GetSaveData(UserData::DataType::Temple));
  temple.ChangeStatBtn->Press();
  EXPECT_EQ(std::pair(user.TempleLevel, user.TempleExp), std::pair(5, 80));
  for (int slot = 0; slot < 6; ++slot) EXPECT_EQ(user.TempleCard[slot] != -1, slot != 1 && slot < 4) << slot;
  EXPECT_FALSE(temple.Cards[3]->Info->IsShown());
  Wait(1.5f);
  EXPECT_TRUE(temple.Cards[3]->Info->IsShownInTree());
}

TEST_F(TownTemple, AChainOnTheDeviceCountsWhereTheSaveLacksIt) {
  temple.Cards[1]->ChainButton->Press();
  const std::string account = user.GetAccountInfo(UserData::AccountInfoType::AccountID);
  EXPECT_EQ(Settings::GetInt("Chained/" + account + "/1"), 1);
  // An older version has saved the temple.
  user.SetSaveData(UserData::DataType::Temple, R"({"TempleLevel":1})");
  temple.Initialize();
  EXPECT_TRUE(temple.Cards[1]->Chained());
  EXPECT_FALSE(temple.Cards[0]->Chained());
  // The player has opened the chain on another phone.
  user.TempleCardChained[1] = 0;
  temple.Initialize();
  EXPECT_FALSE(temple.Cards[1]->Chained());
}

TEST_F(TownTemple, ABlessingIsSeenBeforeItIsDrawnAgain) {
  root->AddDragonCrops(480 - user.DragonCrops);
  for (const int left : {240, 240, 240}) {
    temple.ChangeStatBtn->Press();
    EXPECT_EQ(user.DragonCrops, left);
    Wait(0.2f);
  }
  Wait(1.5f);
  temple.ChangeStatBtn->Press();
  EXPECT_EQ(user.DragonCrops, 0);
}

TEST_F(TownTemple, OneLogAMinuteCarriesTheLatestChange) {
  temple.ChangeStatBtn->Press();
  WaitUntil([this] { return !temple.pendingLog; });
  Wait(2);
  temple.ChangeStatBtn->Press();
  const int between = user.TempleCard[0];
  Wait(8);
  temple.ChangeStatBtn->Press();
  EXPECT_EQ((*temple.pendingLog)["Before"].Items().at(0).Items().at(0), Json(between));
  EXPECT_NEAR(WaitUntil([this] { return !temple.pendingLog; }), 50, 0.1);
}

TEST_F(TownTemple, TheOddsArePagedByLevel) {
  temple.ProbabilityBtn->Press();
  TempleProbabilityPopup& odds = *temple.ProbabilityPopup;
  EXPECT_FALSE(odds.PrevBtn->object->IsShown());
  odds.NextBtn->Press();
  EXPECT_EQ(odds.Level->Text(), "Lv.2");
  EXPECT_TRUE(odds.PrevBtn->object->IsShown());
}

}  // namespace

}  // namespace kestrune
