/*
 * Raises the training of the hero and the dragons through the buttons of their windows and checks
 * the coins, points, waits and advertisements that result. The tests mostly write the user's state
 * first, open the window, press, and then compare both state and labels. A hero's level rises even
 * while the window is closed, but a dragon's waits until that dragon is selected again. With
 * ADFree set, an advertisement takes effect at the press; otherwise ADPopup opens first, so tests
 * that need the popup set ADFree after it has opened.
 */
#include "game/data/GameData.h"
#include "game/data/records/DragonTrainingData.h"
#include "game/data/records/TrainingData.h"
#include "game/growth/dragons/DragonAbilityFrame.h"
#include "game/growth/dragons/DragonInfo.h"
#include "game/growth/dragons/DragonTraining.h"
#include "game/growth/dragons/DragonTrainingItem.h"
#include "game/growth/hero/CharStatInfoItem.h"
#include "game/growth/hero/CharacterFrame.h"
#include "game/growth/hero/HeroTraining.h"
#include "game/growth/training/TrainingRow.h"
#include "game/shop/ADPopup.h"
#include "game/ui/AcceleratePopup.h"
#include "tests/game/growth/GrowthTest.h"

namespace kestrune {

namespace {

class TrainingTest : public GrowthTest {
 protected:
  HeroTraining& Open() { return *OpenHero().CharacterFrame->HeroTraining; }
  const TrainingData& Row(int level) { return *root->GameData->GetTableDataByID<TrainingData>(level); }
  // One point is missing to the end of the level.
  HeroTraining& OpenAlmostCapped(int level) {
    const int cap = Row(level).MaxLevel;
    Set(user.TrainingLevel, level);
    // Only row 0 has room left, so one press there completes the level.
    Set(user.TrainingStat, {cap - 1, cap, cap});
    Set(user.TrainingCoin, 10'000'000);
    return Open();
  }
};

TEST_F(TrainingTest, AStepStopsAtTheCapAndCostsWhatItBrings) {
  const TrainingData& row = Row(1);
  // All three points cost what the next single one costs, so the price does not climb within a
  // step. With BaseCash 10, CashMod 2 and points 7 it would be 3 * (10 + 14) = 72.
  const int points = row.MaxLevel - 3, price = 3 * (row.BaseCash + row.CashMod * points);
  Set(user.TrainingStat, {points, 0, 0});
  Set(user.TrainingCoin, price - 1);
  Set(user.QuestType, QuestType::UpgradeStat);
  HeroTraining& training = Open();
  // Whatever the size of this step, just the three points that are left are priced and bought.
  training.LevelUpStepBtn[2]->Press();
  TrainingRow& attack = *training.Items[0];
  EXPECT_EQ(attack.Price->Text(), NumberText(price));
  EXPECT_FALSE(attack.Dot->IsShown());
  attack.LevelUpBtn->Press();
  EXPECT_EQ(user.TrainingStat[0], points);
  EXPECT_TRUE(hud->AssetDetailInfoPopup->object->IsShown());

  root->AddTrainingCoin(1);
  EXPECT_TRUE(attack.Dot->IsShown());
  const int power = root->GetAllCombatPower();
  attack.LevelUpBtn->Press();
  EXPECT_EQ(user.TrainingCoin, 0);
  EXPECT_EQ(user.TrainingStat[0], row.MaxLevel);
  EXPECT_GT(root->GetAllCombatPower(), power);
  EXPECT_TRUE(attack.Locked->IsShown());
  Wait(1);
  EXPECT_EQ(content.HeroPopup->CombatPower->Text(), FormatText("{0:N0}", root->GetAllCombatPower()));

  root->AddTrainingCoin(5000);
  attack.LevelUpBtn->Press();
  EXPECT_EQ(Toast(), LocalizedText(100026));
  EXPECT_EQ(user.TrainingCoin, 5000);
  // Row 1 still has no points, so a single point costs BaseCash alone: the reopened window is back
  // at a step of one.
  EXPECT_EQ(Open().GetUpgradePrice(1), row.BaseCash);
}

TEST_F(TrainingTest, AHeldButtonRaisesUntilTheCoinsRunOut) {
  const TrainingData& row = Row(1);
  // Counted from zero, point k costs BaseCash + k * CashMod. Five points take 5 * BaseCash + (0 +
  // 1 + 2 + 3 + 4) * CashMod, and nothing is left for a sixth.
  Set(user.TrainingCoin, 5 * row.BaseCash + 10 * row.CashMod);
  HeroTraining& training = Open();
  Wait(0.5f);
  Touch(InputEvent::Kind::TouchDown, training.Items[1]->LevelUpBtn);
  Wait(1.5f);
  EXPECT_EQ(user.TrainingStat, (std::vector{0, 5, 0}));
  EXPECT_EQ(user.TrainingCoin, 0);
}

TEST_F(TrainingTest, WithoutAWaitTheLastPointRaisesTheLevel) {
  // The test means something only for a level without a wait, so a changed table stops it here.
  ASSERT_EQ(Row(1).TrainingPeriod, 0);
  HeroTraining& training = OpenAlmostCapped(1);
  training.Items[0]->LevelUpBtn->Press();
  EXPECT_EQ(user.TrainingLevel, 2);
  EXPECT_EQ(user.TrainingStat, (std::vector{0, 0, 0}));
  EXPECT_EQ(user.HeroTrainingTime, "0");

  training.PrevStepBtn->Press();
  EXPECT_EQ(training.TrainingExp->Text(), "MAX");
  EXPECT_EQ(training.Items[1]->Level->Text(), FormatText("Lv.{0}", Row(1).MaxLevel));
  training.NextStepBtn->Press();
  EXPECT_EQ(training.TrainingExp->Text(), FormatText("0/{0}", 3 * Row(2).MaxLevel));
  EXPECT_TRUE(training.NextStepLocked->object->IsShown());
}

TEST_F(TrainingTest, TheWaitIsShortenedAndEndsWhileTheWindowIsClosed) {
  const int seconds = Row(20).TrainingPeriod * 60;
  Set(user.ADFree, 1);
  Set(user.AccelerateTicket, 2);
  HeroTraining& training = OpenAlmostCapped(20);
  training.Items[0]->LevelUpBtn->Press();
  EXPECT_EQ(user.HeroTrainingTime, In(seconds));
  EXPECT_TRUE(training.Locked->IsShown() && training.AccelerateNotice->IsShown());

  // Two advertisements take off 1800 seconds each. The third press finds none left and shortens
  // nothing.
  for (int ad = 0; ad < 3; ++ad) training.AdAccelerateBtn->Press();
  EXPECT_EQ(user.HeroTrainingTime, In(seconds - 3600));
  EXPECT_EQ(training.RewardAdCount->Text(), "0/2");
  EXPECT_EQ(Toast(), LocalizedText(90909));
  training.AccelerateTrainingBtn->Press();
  content.AcceleratePopup->UseBtn->Press();
  EXPECT_EQ(user.AccelerateTicket, 0);

  content.HeroPopup->CloseBtn->Press();
  // The advertisements took 3600 seconds and the two tickets 300 each, so the wait ends after
  // seconds - 4200. This stops one second before.
  Pass(seconds - 4201);
  EXPECT_EQ(user.TrainingLevel, 20);
  Pass(1);
  EXPECT_EQ(user.TrainingLevel, 21);
  EXPECT_TRUE(Open().Unlocked->IsShown());
}

TEST_F(TrainingTest, WhoTapsTheRowsInTurnWatchesNoAdvertisementByMistake) {
  HeroTraining& training = OpenAlmostCapped(20);
  // The second round brings the last point.
  --user.TrainingStat[0];
  Wait(1);
  // Taps 0 and 3 hit row 0 and complete the level. The remaining eight come after the wait has
  // begun, and none of them may open the advertisement.
  for (int tap = 0; tap < 12; ++tap) {
    Tap(training.Items[tap % 3]->LevelUpBtn);
    Wait(0.7f);
  }
  EXPECT_TRUE(training.Locked->IsShown());
  EXPECT_FALSE(IsOpen(content.ADPopup));
  Wait(0.1f);
  Tap(training.AdAccelerateBtn);
  EXPECT_TRUE(WaitFor([this] { return IsOpen(content.ADPopup); }));
}

TEST_F(TrainingTest, AnAdIsKeptWhenThereIsNothingLeftToShorten) {
  HeroTraining& training = OpenAlmostCapped(20);
  training.AdAccelerateBtn->Press();
  EXPECT_EQ(Toast(), LocalizedText(112001));

  training.Items[0]->LevelUpBtn->Press();
  training.AdAccelerateBtn->Press();
  ASSERT_TRUE(WaitFor([this] { return IsOpen(content.ADPopup); }));
  // The wait runs out while the offer is still open, so accepting it has nothing to shorten and
  // HeroTrainingAd must stay at 2.
  Pass(Row(20).TrainingPeriod * 60);
  Set(user.ADFree, 1);
  content.ADPopup->AdBtn->Press();
  Wait(0.5f);
  EXPECT_EQ(user.HeroTrainingAd, 2);
  EXPECT_EQ(user.HeroTrainingTime, "0");
}

TEST_F(TrainingTest, TheLastLevelStartsNoWait) {
  const int last = root->GameData->TableDataDic<TrainingData>().size();
  HeroTraining& training = OpenAlmostCapped(last);
  training.Items[0]->LevelUpBtn->Press();
  Pass(100000);
  EXPECT_EQ(user.TrainingLevel, last);
  EXPECT_EQ(user.HeroTrainingTime, "0");
  EXPECT_TRUE(training.MaxLevel->IsShown());
  EXPECT_FALSE(training.ExpObject->IsShown() || training.NextStepLocked->object->IsShown());
}

TEST_F(TrainingTest, EachDragonHasItsOwnWaitAndAnAdGoesToTheOneItWasOfferedFor) {
  const DragonTrainingData& row = *root->GameData->DragonTrainingDataDic(0).Find(6);
  // This refers into the list, so nothing in the test may add or remove dragons.
  Dragon& first = user.DragonList[0];
  first.DragonTrainingLevel = 6;
  first.DragonTrainingStat = {row.MaxLevel, row.MaxLevel, row.MaxLevel - 1};
  user.DragonLevel = 10;
  Set(user.DragonPie, row.BaseGoods + row.GoodsMod * (row.MaxLevel - 1));
  DragonPopup& window = OpenDragon(DragonPopup::AbilityTab);
  DragonTraining& training = *window.DragonAbilityFrame->DragonTraining;
  training.Items[2]->LevelUpBtn->Press();
  EXPECT_EQ(user.DragonPie, 0);
  EXPECT_EQ(first.DtrainingTime, In(row.TrainingPeriod * 60));
  EXPECT_EQ(training.Items[2]->Stat->Text(),
            NumberText(row.StatMods[2] * float(row.MaxLevel)) + (row.Stats[2] >= DragonTrainingStat::CRI ? "%" : ""));

  training.AdAccelerateBtn->Press();
  ASSERT_TRUE(WaitFor([this] { return IsOpen(content.ADPopup); }));
  // The offer was made for dragon 0. Selecting dragon 1 under the open popup must not redirect it.
  window.DragonInfo->SelectDragon(1);
  EXPECT_TRUE(training.Unlocked->IsShown());
  EXPECT_EQ(training.Title->Text(), Localized(100056, 1));
  Set(user.ADFree, 1);
  content.ADPopup->AdBtn->Press();
  EXPECT_EQ(first.DtrainingTime, In(row.TrainingPeriod * 60 - 1800));
  EXPECT_EQ(user.DragonList[1].DtrainingTime, "0");

  // This is longer than needed by the 1800 seconds already taken off. Even so, the level stays at
  // 6 until the dragon is selected again.
  Pass(row.TrainingPeriod * 60);
  EXPECT_EQ(first.DragonTrainingLevel, 6);
  window.DragonInfo->SelectDragon(0);
  EXPECT_EQ(first.DragonTrainingLevel, 7);
}

}  // namespace

}  // namespace kestrune
