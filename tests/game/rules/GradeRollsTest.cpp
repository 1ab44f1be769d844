#include <fmt/format.h>

#include <set>

#include "engine/base/Random.h"
#include "tests/game/rules/RulesTest.h"

namespace kestrune {
namespace {

using testing::ElementsAre;

class GradeRollsTest : public RulesTest {
 protected:
  GradeRollsTest() {
    Random::Seed(1);
    // Each row of the boxes has a single grade, which so tells the row that was drawn from.
    UseTables({{"GachaLevelData", "Level;Common;Magic;Rare\n1;0.9;1.9;3\n2;0;0;0"},
               {"JewelGachaData",
                "ID;Common;Magic;Superior;Epic;Legendary\n"
                "0;1;0;0;0;0\n1;0;0;0;1;0\n2;0;1;0;0;0\n3;0;0;1;0;0\n4;0;0;0;0;1"},
               {"BoxLevelData", "Level;Fine;Superior;Transcenedent\n1;1;1;0.5\n2;0;1;0"},
               {"EquipmentData", "ID;Grade;ATK;HP;DEF;ConditionLevel\n10;2;100;1000;10;1\n11;4;100;1000;10;50"}});
  }
};

TEST_F(GradeRollsTest, OnlyWholeWeightsCount) {
  std::array<int, 8> drawn{};
  for (int i = 0; i < 4000; ++i) ++drawn.at(root->GetRandomGachaGrade(1));
  EXPECT_NEAR(drawn[1], 1000, 100);
  EXPECT_EQ(drawn[1] + drawn[3], 4000);
  EXPECT_EQ(root->GetRandomGachaGrade(2), 0);
  EXPECT_EQ(root->GetHighestEquipmentCreateGrade(), 8);
}

TEST_F(GradeRollsTest, ABoxMakesUpForARunOfPoorGrades) {
  struct Case {
    int box;
    std::vector<int> before;
    int grade;
    std::vector<int> after;
  };
  const Case cases[] = {{0, {8, 3, 3, 3}, 0, {9, 3, 3, 3}},  {0, {9, 3, 3, 3}, 2, {0, 3, 3, 3}},
                        {1, {3, 3, 3, 3}, 5, {3, 0, 3, 3}},  {1, {3, 9, 3, 3}, 4, {3, 0, 3, 3}},
                        {2, {3, 3, 3, 3}, 1, {3, 3, 4, 4}},  {2, {3, 3, 9, 20}, 4, {3, 3, 0, 21}},
                        {1, {3, 8, 3, 3}, 5, {3, 0, 3, 3}},  {2, {3, 3, 8, 58}, 1, {3, 3, 9, 59}},
                        {2, {3, 3, 3, 59}, 6, {3, 3, 0, 0}}, {2, {3, 3, 9, 59}, 4, {3, 3, 0, 0}}};
  for (const Case& one : cases) {
    user.JewelBoxOpenCount = user.RuneCreateCount = one.before;
    EXPECT_EQ(root->GetRandomJewelGrade(one.box), one.grade) << &one - cases;
    EXPECT_EQ(user.JewelBoxOpenCount, one.after) << &one - cases;
    EXPECT_EQ(user.RuneCreateCount, one.before);
    EXPECT_EQ(root->GetRandomRuneGrade(one.box), one.grade);
  }
}

TEST_F(GradeRollsTest, ADrawnGradeRestartsTheCountersFromItsThresholdOn) {
  const std::tuple<int, const char*, std::vector<int>> cases[] = {
      {0, "Magic", {4, 3, 3, 3}},    {0, "Fine", {0, 3, 3, 3}}, {1, "Rare", {3, 4, 3, 3}},
      {1, "Superior", {3, 0, 3, 3}}, {2, "Rare", {3, 3, 4, 4}}, {2, "Superior", {3, 3, 0, 4}},
      {2, "Epic", {3, 3, 0, 0}}};
  for (const auto& [box, grade, after] : cases) {
    UseTables({{"JewelGachaData", fmt::format("ID;{}\n{};1", grade, box)}});
    user.JewelBoxOpenCount = {3, 3, 3, 3};
    root->GetRandomJewelGrade(box);
    EXPECT_EQ(user.JewelBoxOpenCount, after) << box << " " << grade;
  }
}

TEST_F(GradeRollsTest, EquipmentFallsBackToTheHighestLowerGrade) {
  UseTables({{"EquipmentData", "ID;Grade;ATK;HP;DEF;ConditionLevel\n9;0;1;1;10;1\n10;2;1;1;10;1\n12;6;1;1;10;1"}});
  user.BoxLevel = 2;
  EXPECT_EQ(root->GetEquipmentEID(), 10);
}

TEST_F(GradeRollsTest, EquipmentFitsThePlayersLevelEvenWhenNoRolledGradeDoes) {
  const auto pieces = [&] {
    std::set<int> ids;
    for (int i = 0; i < 50; ++i) ids.insert(root->GetEquipmentEID());
    return ids;
  };
  EXPECT_THAT(pieces(), ElementsAre(10));
  user.BoxLevel = 2;
  EXPECT_THAT(pieces(), ElementsAre(10));
  user.BoxLevel = 1;
  user.PlayerLevel = 50;
  EXPECT_THAT(pieces(), ElementsAre(10, 11));
}

TEST_F(GradeRollsTest, EachPieceHasAnIdOfItsOwnUntilThereAreNoMore) {
  user.PlayerLevel = 10;
  std::set<int> ids, levels;
  for (int i = 0; i < 1000; ++i) {
    ASSERT_EQ(root->IsInvenEquipmentFull(), i >= 200);
    const Held<Equipment> piece = root->AddEquipment(10);
    ids.insert(piece->ID);
    levels.insert(piece->Level);
    ASSERT_NEAR(piece->ATKStat - 15 * (piece->Level - 1), 200, 15.001);
    ASSERT_NEAR(piece->HPStat - 90 * (piece->Level - 1), 2000, 150.01);
    ASSERT_NEAR(piece->DEFStat, 20, 1.501);
  }
  EXPECT_EQ(ids.size(), 1000u);
  EXPECT_THAT(levels, ElementsAre(10, 11, 12, 13, 14));
  EXPECT_FALSE(root->AddEquipment(10));
}

}  // namespace
}  // namespace kestrune
