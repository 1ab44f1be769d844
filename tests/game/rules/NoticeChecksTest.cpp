#include "game/hud/HUD.h"
#include "tests/game/rules/RulesTest.h"

namespace kestrune {
namespace {

using NoticeChecksTest = RulesTest;

TEST_F(NoticeChecksTest, EachAnswersYesFromItsThresholdOn) {
  UseTables(
      {{"TrainingData", "Level;MaxLevel;StatMods;BaseCash;CashMod\n1;10;{1,1,1};100;7"},
       {"DragonTrainingData1", "Level;MaxLevel;Stats;StatMods;BaseGoods;GoodsMod\n1;10;{ATK,HP,DEF};{1,1,1};20;3"},
       {"SwordTrainingData", "Level;Stats;LevelUpPrice\n1;{1,1,1,1,1};40"},
       {"LabData",
        "ID;MaxLevel;PrevLab;Condition;StatMOD;GoodsType;GoodsMOD;LabStat\n"
        "0;1;-1;0;1;0;999;ATK\n1;9;0;1;1;1;30;HP"},
       {"RuneData", "ID;Grade;StatType;StatValue;PassiveStat\n5;6;PATK;1;1\n6;7;PATK;1;1"},
       {"RuneUpgradeData", "Grade;DecomposAmount;EnhanceCost\n6;80;80\n7;1;1"},
       {"PromotionData",
        "ID;Conditions;ConditionDest;TitleKey\n"
        "0;{Stage,DungeonLevel5,DragonLevel};{12,3,300};{0,0,0}\n1;{};{};{}"},
       {"PassReward/StagePassData",
        "ID;FreeReward;FreeRewardCnt;PremiumReward;PremiumRewardCnt\n20;{};{};{};{}\n25;{};{};{};{}"}});
  user.TrainingStat = {10, 2, 3};
  user.DragonList.assign(1, {.DragonTrainingStat = {10, 4, 10}});
  user.LabDic = {{0, {.ID = 0, .LV = 1}}, {1, {.ID = 1, .LV = 2}}};
  user.FarmDatas = {{.HarvestTimes = "0", .Seed = 0, .Locked = true}, {.HarvestTimes = "500", .Seed = 0}};
  user.DragonSwordRuneDict = {{5, 1}, {6, 1}};
  user.CoworkerList = {0, -1, -1};
  user.HeroSkillList = {0, 0, 0, 0, -1};
  user.DragonRelicList = {0, 0, -1, -1, -1, -1};
  user.DragonSwordRuneList = {5, 5, 5, 5, 5, -1};
  user.HeroSkillDic[0].LV = 4;
  user.StagePassReward = 20;

  struct Case {
    const char* name;
    bool (Root::*check)() const;
    int threshold;
    std::function<void(int)> set;
  };
  const auto field = [](auto& value) {
    return [&value](int to) { value = std::remove_reference_t<decltype(value)>(to); };
  };
  const Case cases[] = {
      {"training", &Root::HasUpgradableStat, 114, field(user.TrainingCoin)},
      {"trained", &Root::IsCharacterMaxTrained, 10, [&](int points) { user.TrainingStat = {10, 10, points}; }},
      {"skill", &Root::HasUpgradableSkill, 18, field(user.HeroSkillDic[0].Exp)},
      {"coworker", &Root::HasUpgradableCoworker, 3, field(user.CoworkerDic[1].Exp)},
      {"coworker place", &Root::HasEmptyCoworkerSlot, 17, field(user.Tutorial)},
      {"skill place", &Root::HasEmptySkillSlot, 31, field(user.Tutorial)},
      {"dragon training", &Root::HasUpgradableDragonStat, 32, field(user.DragonPie)},
      {"sword training", &Root::HasUpgradableDragonSwordStat, 40, field(user.DragonSkin)},
      {"rune", &Root::HasUpgradableDragonSwordRune, 80, field(user.DragonTear)},
      {"relic place", &Root::HasEmptyRelicSlot, 15, field(user.DragonLevel)},
      {"rune place", &Root::HasEmptyRuneSlot, 10, field(user.DragonSwordLevel)},
      {"promotion by stage", &Root::HasClearablePromotion, 12, field(user.CurrentSection)},
      {"promotion by dungeon", &Root::HasClearablePromotion, 4, field(user.DungeonLevel[4])},
      {"lab", &Root::HasUpgradableLab, 90, field(user.Rock)},
      {"harvest", &Root::CanHarvestFarm, 500, field(clock.NowTime)},
      {"free pass", &Root::CanGetStagePassReward, 25, field(user.MaxStage)},
      {"paid pass", &Root::CanGetStagePassReward, 1, field(user.StagePass)},
      {"stars", &Root::CanGetMemVipReward, 11, field(user.MembershipStar)},
      {"membership", &Root::CanGetDailyMemberShipReward, 1, field(user.ADFree)},
  };
  for (const Case& one : cases) {
    one.set(one.threshold);
    EXPECT_TRUE((root.Get()->*one.check)()) << one.name;
    one.set(one.threshold - 1);
    EXPECT_FALSE((root.Get()->*one.check)()) << one.name;
  }
}

TEST_F(NoticeChecksTest, TheNextTrainingLevelCallsOnceTheWaitIsOver) {
  user.TrainingStat = {99, 99, 99};
  user.HeroTrainingTime = "500";
  user.DragonList.assign(1, {.DtrainingTime = "500", .DragonTrainingStat = {99, 99, 99}});
  for (const int now : {499, 500}) {
    clock.NowTime = now;
    EXPECT_EQ(root->HasUpgradableStat(), now == 500);
    EXPECT_EQ(root->HasUpgradableDragonStat(), now == 500);
  }
}

TEST_F(NoticeChecksTest, AFinishedResearchCallsForTheLabWithoutWoodForTheNext) {
  user.Wood = user.Rock = 0;
  user.UpgradingLab = 0;
  user.LabUpgradeTime = "500";
  for (const int now : {499, 500}) {
    clock.NowTime = now;
    EXPECT_EQ(root->HasUpgradableLab(), now == 500);
  }
}

TEST_F(NoticeChecksTest, NewCostumesCountButForShieldsAndWhatEverybodyHas) {
  for (const int id : {500000, 500501}) {
    root->AddCustomizeItems(id);
    root->AddCustomNewDic(id);
  }
  EXPECT_TRUE(root->HasNewCustomizeItem(CustomizeType::Shield));
  EXPECT_FALSE(root->HasNewCustomizeItem());
  root->AddCustomNewDic(500005);
  EXPECT_FALSE(root->HasNewCustomizeItem());
  root->AddCustomizeItems(500005);
  EXPECT_TRUE(root->HasNewCustomizeItem());
}

TEST_F(NoticeChecksTest, TheHerosDotFollowsGrantsAtTheEndOfTheFrame) {
  const HUD& hud = *root->HUD;
  const auto dots = [&] { return std::pair(hud.HeroNotice->IsShown(), hud.HeroNewDot->IsShown()); };
  user.Tutorial = Tutorial::UpgradeBox;
  user.Gold = user.TrainingCoin = user.ItemBox = 0;
  root->AddGold(root->GetBoxLevelUpGoldAmount() - 1);
  world.Step(0);
  EXPECT_EQ(dots(), std::pair(false, false));
  root->AddGold(1);
  EXPECT_EQ(dots(), std::pair(false, false));
  world.Step(0);
  EXPECT_EQ(dots(), std::pair(true, false));

  root->SetContentNew("Costume", true);
  root->AddGold(1);
  world.Step(0);
  EXPECT_EQ(dots(), std::pair(false, true));
}

}  // namespace
}  // namespace kestrune
