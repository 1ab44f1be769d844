#include "game/app/services/AnalyticsManager.h"
#include "game/state/UserData.h"
#include "tests/game/GameTest.h"

namespace kestrune {
namespace {

using AnalyticsManagerTest = GameTest;

TEST_F(AnalyticsManagerTest, DescribesWhatTheHeroFightsWith) {
  UserData& user = *root->UserData;
  user.HeroSkillList = {-1, 3, -1};
  user.HeroSkillDic[3].LV = 7;
  user.CoworkerList = {-1};
  user.InvenEquipmentDic = {Held<Equipment>::Make(Equipment{.ID = 5, .Level = 9, .ATKStat = 1.5})};
  user.EquippedList = {-1, 4, 5};
  user.Tutorial = Tutorial::Stat;

  const Json spec = AnalyticsManager::GetCharSpecDic();
  EXPECT_EQ(spec["total_power"], Json(root->GetAllCombatPower()));
  EXPECT_EQ(spec["skill_info"].Write(), R"([{"skill":3,"level":7}])");
  EXPECT_EQ(spec["mercenary_info"].Write(), "[]");
  EXPECT_EQ(spec["equipment_info"].Write(), R"([{"level":9,"grade":0,"ATK":1.5,"HP":0.0,"DEF":0.0}])");
  EXPECT_EQ(spec["dragon_info"].Write(), "[]");

  user.Tutorial = Tutorial::Transform;
  EXPECT_EQ(AnalyticsManager::GetCharSpecDic()["dragon_info"].Items().at(0).Members().size(), 10u);
  user.DataInit = false;
  EXPECT_TRUE(AnalyticsManager::GetCharSpecDic().IsNull());
}

TEST_F(AnalyticsManagerTest, OnlyTheNineEquipmentSlotsHaveEvents) {
  EXPECT_EQ(AnalyticsManager::GetEquipmentEvent(8), "equipped_shoes");
  EXPECT_EQ(AnalyticsManager::GetEquipmentEvent(9), "");
  EXPECT_EQ(AnalyticsManager::GetEquipmentEvent(-1), "");
}

}  // namespace
}  // namespace kestrune
