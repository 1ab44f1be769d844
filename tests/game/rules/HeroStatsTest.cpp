#include "game/battle/stage/StageManager.h"
#include "game/data/StatType.h"
#include "tests/game/rules/RulesTest.h"

namespace kestrune {
namespace {

ENUM(ShownStat, Attack, HitPoints, Defence, CriticalRate, CriticalDamage, BossDamage, SkillDamage, Evasion, Accuracy,
     ArenaAttack, ArenaHitPoints, ArenaDefence, ArenaCriticalDamage, ArenaSkillDamage, ArenaEvasion, ArenaAccuracy,
     CombatPower, Speed);

// Every source of strength has a little. All expected numbers were worked out on paper.
class HeroStatsTest : public RulesTest {
 protected:
  HeroStatsTest() {
    UseTables({
        {"CharacterData",
         "ID;ATK;ATKMOD;HP;HPMOD;DEF;DEFMOD;ATKRANGE;CRI;CRIMOD;CharacterSize;FindRange;MoveSpeed;AttackDelay;Accuracy;"
         "PlayerType;Avoidance\n"
         "0;100;10;1000;50;20;2;1;5;0.5;1;1;4;1;100;Player;10\n3002;200;20;2000;100;40;4;1;10;1;1;1;4;1;80;Coworker;4"},
        {"SlotInfoData",
         "ID;StatType;JewelUnlockLevel;BonusJewelStat;SlotStatMOD\n"
         "0;ATK;{1};25;3\n1;EVASION;{1};25;1\n2;HP;{1};50;100\n3;BOSSDMG;{1};50;2"},
        {"JewelData", "ID;StatType;StatPercent\n0;ATK;8\n1;EVASION;8\n2;CRI;4"},
        {"TrainingData", "Level;MaxLevel;StatMods\n1;10;{1,10,0.5}\n2;20;{2,20,1}"},
        {"DragonTrainingData2",
         "Level;MaxLevel;Stats;StatMods\n1;10;{ATK,HP,CRI};{2,20,0.5}\n2;10;{ATK,DEF,CRIDMG};{4,1,2}"},
        {"DragonSwordStatData", "Type;BaseStat;StatMod\n0;150;2\n1;40;0"},
        {"SwordTrainingData", "Level;Stats\n1;{1,2,0,0,0}\n2;{3,4,0,0,0}\n3;{5,6,0,0,0}"},
        {"LabData",
         "ID;MaxLevel;PrevLab;StatMOD;LabStat\n"
         "0;9;-1;2;ATK\n1;9;-1;5;CRIDMG\n2;9;-1;3;SkillDmg\n3;9;-1;4;Accuracy"},
        {"TempleStatData",
         "Grade;Atk;HP;DEF;Cri;CriDmg;SkillDmg;CoworkerDmg;Gold;MoveSpeed;Accuracy;Avoidance\n"
         "1;4;8;3;1;6;7;9;11;25;2;13"},
        {"CoworkerData",
         "ID;HeroBonusStat;HeroBonusStatMOD;MaxLv;StatType;StatValue;BuffType\n"
         "0;1;0.5;9;DEF;20;ATK\n1;2;1;9;ATK;50;ATK"},
        {"HeroSkillData", "ID;HeroBonusStat;HeroBonusStatMOD;MaxLv\n0;1;1;9"},
        {"RelicData",
         "ID;RelicType;StatValue;StatMOD;MaxLevel;PassiveStat;PassiveStatMOD\n"
         "0;ATK;40;5;9;1;1\n1;HP;100;5;9;0.5;0.5"},
        {"RuneData", "ID;StatType;StatValue;PassiveStat\n5;PATK;10;2"},
        {"FusionRuneData",
         "ID;FusionRuneType;StatValues;StatMods;PassiveStat;PassiveStatMod;StatKey;MaxLevel\n"
         "10000;{PHP,CRI};{10,1};{5,0.5};2;1;{0,0};9\n10001;{PATK};{99};{9};99;9;{0};9"},
        {"CustomizeData", "ID;Type;BonusATK;BonusHP;BonusDEF\n500000;Weapon;4;22;10"},
    });
    user.CoworkerDic.clear();
    user.HeroSkillDic.clear();
    user.CustomizeItems.clear();
    user.EquipmentSlotDatas.clear();
    user.CurrDragonIdx = -1;
  }

  void GrowRich() {
    user.PlayerLevel = 10;
    user.Tutorial = Tutorial::DragonSword;
    user.TrainingLevel = 2;
    user.TrainingStat = {5, 3, 2};
    user.EquipmentSlotDatas = {{.ID = 0, .Jewels = {0, 1, -1, -1}, .LV = 5},
                               {.ID = 1, .Jewels = {1, -1, 0, -1}, .LV = 3},
                               {.ID = 2, .Jewels = {2, -1, -1, -1}, .LV = 2},
                               {.ID = 3, .LV = 4}};
    user.InvenEquipmentDic = {Held<Equipment>::Make(Equipment{.ID = 8, .ATKStat = 1000}),
                              Held<Equipment>::Make(Equipment{.ID = 7, .ATKStat = 30, .HPStat = 300, .DEFStat = 3})};
    user.EquippedList = {-1, 7, 99};
    for (const auto [lab, level] : {std::pair(0, 3), {1, 2}, {2, 1}, {3, 1}}) user.LabDic[lab].LV = level;
    user.TempleCard = {0, 1, 8, 4, 10, -1};
    user.TempleCardGrade.assign(6, 1);
    user.CoworkerDic[0].LV = 4;
    user.CoworkerDic[1].LV = 1;
    user.CoworkerList = {-1, 0, -1};
    user.HeroSkillDic[0].LV = 2;
    user.HeroSkillDic[77].LV = 9;
    user.DragonRelicDic[0].LV = 3;
    user.DragonRelicDic[1].LV = 1;
    user.DragonRelicList = {0, -1, 55};
    user.DragonSwordRuneList = {5, 10000, -1};
    user.FusionRunes = {{.ID = 10000, .LV = 3}, {.ID = 10001, .LV = 0}};
    user.CustomizeItems = {500000, 500001};
    user.DragonLevel = 21;
    user.DragonSword = 1;
    user.DragonSwordLevel = 3;
    user.DragonSwordStat = {0, 1, 0, 0, 0};
    user.DragonList.resize(2);
    user.DragonList[1].DragonTrainingLevel = 2;
    user.DragonList[1].DragonTrainingStat = {5, 10, 5};
  }

  // A line for each stat, so that a failure names those that differ.
  static std::string Sheet(const std::vector<double>& stats) {
    std::string sheet;
    for (std::size_t i = 0; i < stats.size(); ++i) sheet += fmt::format("{}: {}\n", NameOf(ShownStat(i)), stats[i]);
    return sheet;
  }
};

TEST_F(HeroStatsTest, ABeginnerHasTheValuesOfHisRow) {
  user.Stat.resize(3);
  root->UpdatePlayerStat();
  // The power of 448 is 100 + 262.5 + 44 + 3.15 + 30 + 8.25 + 0.2.
  EXPECT_EQ(Sheet(user.Stat), Sheet({100, 1050, 22, 5, 150, 0, 0, 10, 100, 0, 0, 0, 0, 0, 0, 0, 448, 4}));
}

TEST_F(HeroStatsTest, EverySourceCountsOnce) {
  GrowRich();
  root->UpdatePlayerStat();
  // The flat sums are 628, 2320 and 300, and each has 50 percent on top.
  EXPECT_EQ(Sheet(user.Stat), Sheet({942, 3480, 450, 12, 166, 26, 3, 29, 104, 10, 20, 0, 12, 0, 4, 0, 3264, 5}));

  // The dragon adds 960 + 1050 + 260 + 705.6 + 5.04 + 230.4 + 9.6 to the hero's power of 3264.8.
  user.CurrDragonIdx = 1;
  EXPECT_EQ(root->GetAllCombatPower(), 6485);
}

TEST_F(HeroStatsTest, DragonAndSwordCountFromTheirStepOfTheTutorialOn) {
  GrowRich();
  const std::pair<Tutorial, double> cases[] = {{Tutorial::Stat, 378},
                                               {Tutorial::Transform, 708},
                                               {Tutorial::DragonPieDungeon, 708},
                                               {Tutorial::DragonSword, 942}};
  for (const auto& [step, attack] : cases) {
    user.Tutorial = step;
    EXPECT_EQ(root->GetHeroAtk(), attack) << int(step);
  }
}

TEST_F(HeroStatsTest, ArenaStatsCountOnlyWherePlayersAreCompared) {
  GrowRich();
  const Ref<StageManager> stage = Object::Make("Stage")->Add<StageManager>();
  const std::pair<bool StageManager::*, bool> modes[] = {{&StageManager::IsPVP, true},
                                                         {&StageManager::IsTower, true},
                                                         {&StageManager::IsGuildDungeon, true},
                                                         {&StageManager::IsGuildBoss, false},
                                                         {&StageManager::IsDungeon, false}};
  for (const auto& [mode, counts] : modes) {
    (*stage).*mode = true;
    EXPECT_NEAR(root->GetHeroAtk(), counts ? 1004.8 : 942, 1e-3);
    EXPECT_NEAR(root->GetHeroHP(), counts ? 3944 : 3480, 1e-3);
    EXPECT_EQ(root->GetHeroCRI(), counts ? 14 : 12);
    (*stage).*mode = false;
  }
}

TEST_F(HeroStatsTest, TheRankAddsWhatItsWindowShows) {
  UseTables({{"PromotionData",
              "ID;Conditions;ConditionDest;ATKBonus;HPBonus;DEFBonus;TitleKey\n"
              "0;{Stage};{1};0;0;0;{0}\n1;{Stage};{1};7;70;3;{0}"}});
  const double atk = root->GetHeroAtk(), hp = root->GetHeroHP(), def = root->GetHeroDEF();
  user.Promotion = 1;
  EXPECT_EQ(std::tuple(root->GetHeroAtk() - atk, root->GetHeroHP() - hp, root->GetHeroDEF() - def),
            std::tuple(7, 70, 3));
}

TEST_F(HeroStatsTest, HugeValuesStopAtTheLargestNumber) {
  GrowRich();
  user.InvenEquipmentDic[1]->ATKStat = 1e30;
  root->UpdatePlayerStat();
  EXPECT_EQ(user.Stat[0], std::numeric_limits<int>::max());
  EXPECT_EQ(root->GetAllCombatPower(), std::numeric_limits<std::int64_t>::max());
}

}  // namespace
}  // namespace kestrune
