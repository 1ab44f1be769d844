#include <algorithm>
#include <map>

#include "engine/base/TextFormat.h"
#include "engine/scene/Template.h"
#include "engine/scene/Time.h"
#include "game/town/lumberyard/LumberHaul.h"
#include "game/town/lumberyard/LumberPlayer.h"
#include "game/town/lumberyard/Lumberyard.h"
#include "game/town/lumberyard/MiningObject.h"
#include "game/town/lumberyard/Worker.h"
#include "tests/game/town/CraftsTest.h"

namespace kestrune {

namespace {

TEST(LumberFieldTest, EveryCellIsFilledByItsOdds) {
  constexpr int Fields = 10;
  Random::Seed(1);
  std::map<FieldCell::Kind, double> kinds;
  std::map<int, double> grades;
  for (int field = 0; field < Fields; ++field) {
    const FieldLayout layout = FieldLayout::Roll();
    ASSERT_EQ(layout.cells.size(), 3685u);
    EXPECT_EQ(layout.Position(0), Vec2(6, 6));
    EXPECT_EQ(layout.Position(3684), Vec2(138, 114));
    EXPECT_LE(std::ranges::count(layout.cells, FieldCell::TimeBuff, &FieldCell::kind), 2);
    for (int index = 0; const FieldCell& cell : layout.cells) {
      if (layout.Position(index++).y == 12) EXPECT_NE(cell.kind, FieldCell::Tree);
      kinds[cell.kind] += 1.0 / (3685 * Fields);
      grades[cell.grade] += 1.0 / (3685 * Fields);
    }
  }
  EXPECT_NEAR(kinds[FieldCell::Tree], 0.78, 0.01);
  EXPECT_NEAR(kinds[FieldCell::Rock], 0.21, 0.01);
  EXPECT_NEAR(kinds[FieldCell::SpeedBuff], 0.004, 0.0012);
  EXPECT_NEAR(kinds[FieldCell::BonusItem], 0.001, 0.0006);
  EXPECT_NEAR(grades[1], 0.15, 0.01);
  EXPECT_NEAR(grades[2], 0.05, 0.01);
}

class LumberyardTest : public CraftsTest {
 protected:
  LumberyardTest() {
    TownMap::Shown()->LumberyBtn->Press();
    EXPECT_TRUE(RunUntil([] { return bool(CraftsPlay::Yard()); }));
    yard = CraftsPlay::Yard();
    yard->GameTime = 12;
    EXPECT_TRUE(RunUntil([this] { return yard->IsPlaying() && !root->IsLoadingStage; }));
  }

  // Empties the field but for these cells, which lie at (46, 46) and every 10 units to the right of it.
  void Plant(const std::vector<FieldCell>& cells) {
    FieldLayout layout = FieldLayout::Roll();
    layout.cells.assign(layout.cells.size(), {.kind = FieldCell::BonusItem, .isTaken = true});
    for (int i = 0; i < int(cells.size()); ++i) layout.cells[CellOf(i)] = cells[i];
    yard->Field->SetLayout(yard, layout);
  }
  int CellOf(int planted) const { return yard->Field->Layout.Index(20 + 5 * planted, 20); }
  void Visit(int planted, float distance = 0) {
    yard->Player()->object->SetWorldPosition({46 + 10.0f * float(planted), 46 + distance});
    Wait(0.05f);
  }
  int Total(Item item) const { return yard->Haul->Total(item); }
  void Boost() {
    yard->Party->BoostButton->Press();
    Wait(0.9f);
  }

  Ref<Lumberyard> yard;
};

TEST_F(LumberyardTest, CreditsAndShowsExactlyWhatWasFelledWhileItRan) {
  EXPECT_EQ(yard->Timer->Text(), "00 : 11");
  EXPECT_EQ(Total(Item::Wood) + Total(Item::Rock), 0) << "what falls around the spawn point gives nothing";
  const int woodBefore = user.Wood, rockBefore = user.Rock;
  const std::vector<FieldCell> before = yard->Field->Layout.cells;
  CraftsPlay::Steer({0.4f, 1});
  ASSERT_TRUE(RunUntil([this] { return !yard->IsPlaying(); }));

  std::map<FieldCell::Kind, int> felled;
  for (int index = 0; const FieldCell& cell : yard->Field->Layout.cells)
    if (!before[index++].isTaken && cell.isTaken) felled[cell.kind] += cell.grade * 5 + 5;
  EXPECT_GT(felled[FieldCell::Tree], 200);
  EXPECT_EQ(user.Wood, woodBefore);
  yard->Party->BoostButton->Press();
  EXPECT_FALSE(yard->IsBoostMode()) << "the last second is too late for a party";

  Wait(1.5f);
  yard->Party->BoostButton->Press();
  yard->CloseBtn->Press();
  EXPECT_EQ(user.LumberyBoostTime, "0");
  EXPECT_FALSE(yard->ExitPopup->IsShown());
  EXPECT_EQ(yard->Haul->RewardWoodText->Text(), NumberText(felled[FieldCell::Tree]));
  ASSERT_TRUE(RunUntil([this] { return ShowsRewards(); }));
  Wait(1);
  EXPECT_EQ(user.Wood - woodBefore, felled[FieldCell::Tree]);
  EXPECT_EQ(user.Rock - rockBefore, felled[FieldCell::Rock]);
  EXPECT_TRUE(Onlooker::Reads(NumberText(felled[FieldCell::Tree])));
}

TEST_F(LumberyardTest, FellsWithinReachAndOnlyOnce) {
  Plant({{.kind = FieldCell::Tree, .grade = 2}});
  Visit(0, 2.05f);
  EXPECT_EQ(Total(Item::Wood), 0);
  Visit(0, 2);
  EXPECT_EQ(Total(Item::Wood), 15);
  Visit(5);
  EXPECT_FALSE(yard->Field->ThingAt(CellOf(0)));
  Visit(0);
  EXPECT_EQ(Total(Item::Wood), 15);
}

TEST_F(LumberyardTest, TheBoostDoublesWoodAndFindsButNotRockAndLeavesPowerUps) {
  Plant({{.kind = FieldCell::Tree, .grade = 1},
         {.kind = FieldCell::Rock, .grade = 1},
         {.kind = FieldCell::BonusItem, .item = Item::SkillTicket},
         {.kind = FieldCell::SpeedBuff}});
  yard->Party->BoostTime = 2;
  const std::int64_t pressed = Now();
  Boost();
  EXPECT_EQ(user.LumberyBoostTime, NumberText(pressed + 86415));
  for (int planted = 0; planted < 4; ++planted) Visit(planted, 3.9f);
  EXPECT_EQ(Total(Item::Wood), 20);
  EXPECT_EQ(Total(Item::Rock), 10);
  EXPECT_THAT(Total(Item::SkillTicket), testing::AnyOf(2, 4, 6, 8));
  EXPECT_EQ(yard->Player()->MoveSpeed, 12);
  Wait(0.2f);
  EXPECT_EQ(yard->Timer->Text(), "00 : 20");

  ASSERT_TRUE(RunUntil([this] { return !yard->IsBoostMode(); }));
  EXPECT_EQ(yard->Player()->MoveSpeed, 6);
  Visit(3);
  EXPECT_EQ(yard->Player()->MoveSpeed, 9);
}

TEST_F(LumberyardTest, PowerUpsGiveReachSpeedAndTime) {
  Plant({{.kind = FieldCell::AreaBuff}, {.kind = FieldCell::SpeedBuff}, {.kind = FieldCell::TimeBuff}});
  for (int planted = 0; planted < 3; ++planted) Visit(planted);
  const LumberPlayer& player = *yard->Player();
  Wait(1);
  EXPECT_EQ(yard->Timer->Text(), "00 : 20");
  Wait(3.7f);
  EXPECT_EQ(player.MoveSpeed, 9);
  Wait(0.4f);
  EXPECT_EQ(player.MoveSpeed, 6);
  EXPECT_EQ(player.LumberArea, 4);
  Wait(0.5f);
  EXPECT_EQ(player.LumberArea, 2);
}

TEST_F(LumberyardTest, AStepBeyondTheEdgeIsUndoneWhole) {
  Object& player = *yard->Player()->object;
  player.SetWorldPosition({127.99f, 50});
  CraftsPlay::Steer({1, 1});
  Wait(0.2f);
  EXPECT_EQ(Vec2(player.WorldPosition()), Vec2(127.99f, 50));
}

TEST_F(LumberyardTest, ThePauseStopsTheTimerButNotTheTextsAndLeavingGivesNothing) {
  const int wood = user.Wood;
  Plant({{.kind = FieldCell::Tree}});
  Visit(0);
  yard->CloseBtn->Press();
  Wait(3);
  EXPECT_EQ(yard->Timer->Text(), "00 : 11");
  EXPECT_EQ(yard->Haul->RewardWoodText->Text(), "5");

  // The time in the lumberyard would run out during the fade.
  yard->AddTime(-11);
  yard->ExitGame->Press();
  ASSERT_TRUE(RunUntil([] { return TownMap::Shown(); }));
  Wait(1);
  EXPECT_EQ(Time::Scale(), 1);
  EXPECT_EQ(user.Wood, wood);
  EXPECT_FALSE(ShowsRewards());
}

TEST_F(LumberyardTest, AWorkerFellsItsTargetAndLeavesAfterTenSwings) {
  Plant({{.kind = FieldCell::Tree}});
  Visit(0, 5);
  const auto worker = Template::Find("Town/Lumberyard/Worker")->Make<Worker>(yard->object);
  worker->Init({});
  worker->SetTarget(yard->Field->ThingAt(CellOf(0))->Get<MiningObject>());
  yard->AddTime(30);
  for (int swing = 0; swing < 10; ++swing) {
    worker->Work();
    ASSERT_TRUE(RunUntil([worker] { return worker->State == WorkerState::Idle; }));
  }
  EXPECT_EQ(Total(Item::Wood), 5);
  EXPECT_TRUE(RunUntil([worker] { return !worker || !worker->object->IsShown(); }));
}

}  // namespace

}  // namespace kestrune
