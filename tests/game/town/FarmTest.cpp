/*
 * Plays the farm through its buttons and checks stocks, timers and windows afterwards; the two
 * rule tests at the top work on plain numbers. The fixture opens the farm from the town map, and
 * Reopen closes and opens it again so that a running animation does not get in the way. Skip moves
 * the game's clock for ripening and upgrades, while Wait lets frames pass for windows and
 * animations.
 */
#include "game/data/GameData.h"
#include "game/data/records/DungeonStageData.h"
#include "game/data/records/FarmLevelData.h"
#include "game/data/records/MembershipData.h"
#include "game/modes/DungeonListPopup.h"
#include "game/rules/TownTasks.h"
#include "game/shop/ADPopup.h"
#include "game/state/SaveManager.h"
#include "game/town/BoostParty.h"
#include "game/town/farm/FarmAnimal.h"
#include "game/town/farm/FarmContent.h"
#include "game/town/farm/FarmField.h"
#include "game/town/farm/FarmPasture.h"
#include "game/town/farm/FarmRules.h"
#include "game/town/farm/FarmStructureInfoPopup.h"
#include "game/town/farm/FarmStructureView.h"
#include "game/town/farm/FertPopup.h"
#include "game/town/farm/PlantInfoPopup.h"
#include "game/town/farm/SeedPopup.h"
#include "tests/game/town/TownTest.h"

namespace kestrune {

namespace {

class TownFarm : public TownTest {
 protected:
  TownFarm() { Map().FarmBtn->Press(); }

  void Reopen() {
    farm.CloseBtn->Press();
    Map().FarmBtn->Press();
  }
  void Tap(int plot) { farm.FarmFields.at(plot)->FarmBtn->Press(); }
  // Plants the seed, and reopens the farm to be rid of the animation.
  void Plant(int plot, int seed) {
    Tap(plot);
    farm.SeedPopup->SeedBtns.at(seed)->Press();
    farm.SeedPopup->UseBtn->Press();
    Reopen();
  }

  FarmContent& farm = *Town().Farm;
};

// Half of the level 10 amounts is 50, 110 and 180. A tenth more would be 55, 121 and 198, but
// level 1 is expected to give one less each time, so a change of precision or rounding would alter
// what players are paid.
TEST(TownFarmRules, TheLevelBonusIsWorkedOutInSinglePrecision) {
  for (const auto& [level, crops] :
       {std::pair{1, std::array{54, 120, 197}}, {5, {75, 165, 270}}, {10, {100, 220, 360}}})
    for (int seed = 0; seed < 3; ++seed) {
      const int base = FarmRules::Seed(seed).Crops;
      EXPECT_EQ(base + FarmRules::LevelBonus(base, level), crops[seed]) << level;
    }
}

TEST(TownFarmRules, FertilisersCoverTheTimeThatIsLeft) {
  // A basic fertiliser covers 1800 seconds, a pro one 3600, and a part counts as a whole: 3601
  // seconds need 3 or 2.
  for (const auto& [seconds, basic, pro] : {std::tuple{21600, 12, 6}, {3601, 3, 2}, {1700, 1, 1}, {0, 0, 0}}) {
    EXPECT_EQ(FarmRules::FertsToRipen(seconds, 0), basic);
    EXPECT_EQ(FarmRules::FertsToRipen(seconds, 1), pro);
  }
}

TEST_F(TownFarm, ASeedRipensAtItsTimeAndPaysOnceAtThePress) {
  const int crops = user.DragonCrops, seeds = user.SeedBasic;
  Plant(0, 0);
  EXPECT_EQ(user.SeedBasic, seeds - 1);
  EXPECT_TRUE(Map().FarmCrops->IsShown());
  Skip(7199);
  EXPECT_EQ(farm.FarmFields[0]->FarmTimer->Text(), "00 : 00 : 01");
  Skip(1);
  EXPECT_TRUE(farm.FarmFields[0]->Harvest->IsShown());
  // The first press harvests. The second comes before the plot is free again and must neither pay
  // twice nor offer seeds.
  Tap(0);
  Tap(0);
  EXPECT_FALSE(IsOpen(farm.SeedPopup));
  Reopen();
  EXPECT_EQ(user.DragonCrops, crops + 54);
  EXPECT_EQ(user.FarmExp, 5);
  Wait(0.1f);
  EXPECT_TRUE(root->SaveManger->ChangedAssetTypes.IsEmpty());
  EXPECT_TRUE(farm.FarmFields[0]->Empty->IsShown());

  root->AddSeedBase(-user.SeedBasic);
  Tap(0);
  farm.SeedPopup->SeedBtns[0]->Press();
  farm.SeedPopup->UseBtn->Press();
  EXPECT_EQ(TakeToast(), Text(100016));
}

TEST_F(TownFarm, TheTownsMembershipRaisesTheHarvest) {
  root->AddMembership3(1);
  const int crops = user.DragonCrops;
  farm.Harvest(100, 0);
  EXPECT_EQ(user.DragonCrops - crops, 100 + root->GameData->GetTableDataByID<MembershipData3>(0)->FarmReward);
}

TEST_F(TownFarm, OneLevelForEachHarvestAndTheTenthOpensAPlot) {
  user.FarmLevel = 9;
  const FarmLevelData& row = *root->GameData->GetTableDataByID<FarmLevelData>(9);
  const int hammers = user.FarmHammer;
  // Level, rest of the experience and hammers change at once, and only one level is gained however
  // much is left over. The returned action does the showing; the plot stays locked until the
  // reward window is closed and a moment has passed.
  Action levelUp = farm.AddExp(row.LevelUpExp + 100000);
  EXPECT_EQ(std::tuple(user.FarmLevel, user.FarmExp, user.FarmHammer),
            std::tuple(10, 100000, hammers + row.LevelUpGoods));
  levelUp.Run();
  EXPECT_TRUE(user.FarmDatas[4].Locked);
  CloseRewards();
  Wait(1.3f);
  EXPECT_EQ(TakeToast(), Text(61007));
  EXPECT_FALSE(user.FarmDatas[4].Locked);

  // Set past AddExp, so it is the reopening that has to unlock the plot due by now.
  user.FarmLevel = 25;
  Reopen();
  EXPECT_FALSE(user.FarmDatas[5].Locked);
  EXPECT_TRUE(user.FarmDatas[6].Locked);
}

TEST_F(TownFarm, FertilisersAreProposedByTheTimeAndLimitedByTheStock) {
  root->AddFertPro(5 - user.FertPro);
  Plant(0, 2);
  Tap(0);
  farm.PlantInfoPopup->AccelerateBtn->Press();
  FertPopup& popup = *farm.FertPopup;
  EXPECT_EQ(popup.UseCount->Text(), "6");
  popup.UseBtn->Press();
  EXPECT_EQ(TakeToast(), Text(100012));
  // The proposal of 6 exceeds the stock of 5, and Add brings it down to that. Five times 3600 off
  // 21600 leaves 3600 seconds.
  popup.Add->Press();
  popup.UseBtn->Press();
  EXPECT_EQ(user.FertPro, 0);
  EXPECT_EQ(farm.FarmFields[0]->SecondsLeft(), 3600);
  EXPECT_EQ(PopupManager::Instance()->Stack().size(), 1u);

  popup.Initialize(farm.FarmFields[0]);
  popup.FertBtns[1]->Press();
  popup.UseBtn->Press();
  EXPECT_EQ(TakeToast(), Text(100012));
}

TEST_F(TownFarm, ALateAdGoesToThePlotOfItsPressOrToNothing) {
  user.ADFree = 0;
  Plant(0, 0);
  Plant(1, 0);
  // Asks for an ad on plot 0, lets something happen while the ad window is open, then takes the
  // reward. ADFree has to be 0 for the window to open and is 1 just for the press.
  const auto watch = [this](const std::function<void()>& meanwhile) {
    Tap(0);
    farm.PlantInfoPopup->AdAccelrateBtn->Press();
    WaitUntil([this] { return IsOpen(windows.ADPopup); });
    meanwhile();
    user.ADFree = 1;
    windows.ADPopup->AdBtn->Press();
    user.ADFree = 0;
    farm.PlantInfoPopup->CloseBtn->Press();
  };
  // The tap turns the plant window to plot 1, but the 1800 seconds must still go to plot 0.
  watch([this] { Tap(1); });
  EXPECT_EQ(farm.FarmFields[1]->SecondsLeft() - farm.FarmFields[0]->SecondsLeft(), 1800);
  EXPECT_EQ(user.FarmAd, 1);
  // Plot 0 had 7200 - 1800 = 5400 seconds left, so it is ripe when the ad ends and no ad is
  // counted.
  watch([this] { Skip(5500); });
  EXPECT_EQ(user.FarmAd, 1);
}

TEST_F(TownFarm, APartyRipensEverythingDoublesHarvestsAndComesOnceADay) {
  Plant(0, 0);
  farm.Pasture->AnimalBtn->Press();
  const std::int64_t start = Now();
  farm.Party->BoostButton->Press();
  // The 30 seconds of the party plus a day of 86400.
  EXPECT_EQ(user.FarmBoostTime, NumberText(start + 86430));
  Wait(4.5f);
  const int crops = user.DragonCrops, animalCrops = FarmRules::Animal(user.AnimalDatas.at(0).AnimalType).Crops;
  Tap(0);
  farm.Pasture->AnimalList.at(0)->Button->Press();
  EXPECT_EQ(user.DragonCrops, crops + 108 + 2 * animalCrops);
  EXPECT_NEAR(WaitUntil([this] { return !farm.IsBoostMode(); }), 26.3, 0.2);

  // Brings the clock to one second before the next party is allowed; the two seconds skipped later
  // go past it.
  Skip(start + 86429 - Now());
  farm.Party->BoostButton->Press();
  EXPECT_EQ(TakeToast(), Text(102032));
  Skip(2);
  farm.Party->BoostButton->Press();
  EXPECT_EQ(root->SFXManager->CurrentBGM(), "BoostBgm");
  Reopen();
  EXPECT_FALSE(farm.IsBoostMode());
  EXPECT_EQ(root->SFXManager->CurrentBGM(), "TownBgm");
}

TEST_F(TownFarm, AStructureRisesAfterItsEndTimeAlsoWhileTheFarmIsClosed) {
  user.FarmHouseLevel = 3;
  const int hammers = user.FarmHammer;
  farm.Structures[0]->Button->Press();
  farm.StructurePopup->LevelUpBtn->Press();
  farm.StructurePopup->LevelUpBtn->Press();
  EXPECT_EQ(user.FarmHammer, hammers - 15);
  EXPECT_EQ(farm.StructurePopup->Timer->Text(), "01:30:00");
  farm.CloseBtn->Press();
  // 5400 seconds are the hour and a half shown. At the end time itself the level is still 3; it
  // rises one second later, without the farm being open.
  Skip(5400);
  EXPECT_EQ(user.FarmHouseLevel, 3);
  Skip(1);
  EXPECT_EQ(std::tuple(user.FarmHouseLevel, user.IsHouseUpgrading, user.HouseUpgradeTime), std::tuple(4, false, "0"));
}

TEST_F(TownFarm, HammersCallOnlyForWhatCanStillRise) {
  // Without seeds and coins nothing but the structures can call. Level 20 is the highest, so the
  // notice must go there.
  user.SeedBasic = user.SeedMid = user.SeedHigh = user.AnimalCoin = 0;
  for (const int level : {19, 20}) {
    user.FarmHouseLevel = user.FarmDogLevel = user.FarmCarriageLevel = level;
    root->AddFarmHammer(100);
    EXPECT_EQ(farm.Structures[0]->Notice->IsShown(), level == 19);
    EXPECT_EQ(TownTasks::OnFarm(*root), level == 19);
  }
  // An upgrade of the dog that has ended counts before the player's next visit: the dog can rise once more.
  user.FarmDogLevel = 18;
  user.IsDogUpgrading = true;
  for (const bool isOver : {false, true}) {
    // The bool counts as 0 or 1: the end time is now, which is not over yet, or a second ago.
    user.DogUpgradeTime = NumberText(Now() - isOver);
    EXPECT_EQ(TownTasks::OnFarm(*root), isOver);
  }
}

TEST_F(TownFarm, WithoutACoinAButtonLeadsToTheDungeonThatPaysThem) {
  root->AddAnimalCoin(-user.AnimalCoin);
  ASSERT_TRUE(farm.GetCoinBtn->object->IsShownInTree());
  farm.GetCoinBtn->Press();
  Wait(0.5f);
  EXPECT_FALSE(IsOpen(Town().Farm));
  EXPECT_TRUE(IsOpen(windows.DungeonListPopup));
  const auto& paid = root->GameData->GetTableDataByID<DungeonStageData>(3)->RewardKey;
  EXPECT_EQ(std::ranges::count(paid, int(Item::AnimalCoin)), 1);
}

TEST_F(TownFarm, SixAnimalsAreFedAndCollectedEachByItsOwnRecord) {
  FarmPasture& pasture = *farm.Pasture;
  const int coins = user.AnimalCoin, crops = user.DragonCrops;
  for (int i = 0; i < 7; ++i) pasture.AnimalBtn->Press();
  EXPECT_EQ(TakeToast(), Text(100028));
  EXPECT_EQ(user.AnimalCoin, coins - 6);
  // Types are set by hand so that the yield and times below are known.
  user.AnimalDatas[2].AnimalType = 2;
  user.AnimalDatas[3].AnimalType = 0;
  Reopen();
  for (const int animal : {2, 3, 2}) pasture.AnimalList[animal]->Button->Press();
  EXPECT_TRUE(root->CanHarvestFarm()) << "others are hungry";
  for (const int animal : {0, 1, 4, 5}) pasture.AnimalList[animal]->Button->Press();
  Skip(14400 - 3660);
  EXPECT_EQ(pasture.AnimalList[2]->TimerText->Text(), "1h 1m");
  EXPECT_FALSE(root->CanHarvestFarm());
  Skip(3660);
  EXPECT_TRUE(root->CanHarvestFarm());
  // Two presses in a row pay the 200 crops once.
  pasture.AnimalList[2]->Button->Press();
  pasture.AnimalList[2]->Button->Press();
  EXPECT_EQ(user.DragonCrops, crops + 200);
  EXPECT_EQ(pasture.AnimalCount->Text(), "5/6");
  Skip(14400 - 3570);
  // Under an hour the timer changes to minutes and seconds: 3570 is 59m 30s, where 3660 was 1h 1m.
  EXPECT_EQ(pasture.AnimalList[2]->TimerText->Text(), "59m 30s");
}

}  // namespace

}  // namespace kestrune
