#include <algorithm>

#include "engine/base/Settings.h"
#include "engine/base/TextFormat.h"
#include "game/data/GameData.h"
#include "game/data/records/FishingData.h"
#include "game/data/records/FishingLevelData.h"
#include "game/data/records/MembershipData.h"
#include "game/growth/StatItem.h"
#include "game/town/fishing/CustomFisher.h"
#include "game/town/fishing/Fish.h"
#include "game/town/fishing/FishInfoPopup.h"
#include "game/town/fishing/FishingCatch.h"
#include "game/town/fishing/FishingContent.h"
#include "game/town/fishing/FishingGaugeBtn.h"
#include "game/town/fishing/FishingLine.h"
#include "game/town/fishing/FishingSpotInfoPopup.h"
#include "game/ui/ContentUI.h"
#include "tests/game/town/CraftsTest.h"

namespace kestrune {

namespace {

class FishingTest : public CraftsTest {
 protected:
  FishingTest() {
    TownMap::Shown()->FishingBtn->Press();
    Wait(0.5f);
  }

  void TouchGauge(InputEvent::Kind kind) {
    Input::Add({.kind = kind, .position = root->UICam->WorldToScreen(pond.GaugeBtn->object->WorldPosition())});
  }
  void Cast(int frames = 30) {
    TouchGauge(InputEvent::Kind::TouchDown);
    for (int frame = 0; frame < frames; ++frame) Step();
    TouchGauge(InputEvent::Kind::TouchUp);
    Step();
  }
  int Count(bool Fish::* flag) const {
    return int(std::ranges::count_if(pond.FishList, [flag](const Ref<Fish>& fish) { return (*fish).*flag; }));
  }
  bool UntilBite() {
    return RunUntil([this] { return Count(&Fish::IsTakeBait) > 0; });
  }
  bool UntilLanded() {
    return UntilBite() && RunUntil([this] { return Count(&Fish::IsTakeBait) == 0; });
  }
  void Reopen() {
    ContentUI::Instance().DeactivateTown();
    TownMap::Shown()->FishingBtn->Press();
    Wait(0.5f);
  }

  FishingContent& pond = *TownContent::Open().Fishing;
};

TEST_F(FishingTest, ACastIsPaidOnceAtTheLandingAndLocksTheScreenUntilItIsShown) {
  Cast();
  EXPECT_EQ(user.FishingTicket, 2);
  EXPECT_EQ(user.FishingPlayCnt, 1);
  ASSERT_TRUE(RunUntil([this] { return Count(&Fish::BaitMove) > 0; }));
  EXPECT_THAT(Count(&Fish::BaitMove), testing::AllOf(testing::Ge(3), testing::Le(7)));
  PressBack();
  TownContent::Open().ActivateFishing();
  pond.StructureBtn->Press();
  ASSERT_TRUE(pond.object->IsShown() && pond.IsFishing() && !pond.Popup->object->IsShown());

  ASSERT_TRUE(UntilLanded());
  int hammers = 20;
  for (const int type : pond.Fisher->CaughtTypes()) hammers += 2 * type - 1;
  EXPECT_GT(hammers, 20);
  EXPECT_EQ(user.FishingHammer, hammers);
  EXPECT_FALSE(ShowsRewards());
  ASSERT_TRUE(RunUntil([this] { return ShowsRewards(); }));
  EXPECT_EQ(user.FishingHammer, hammers);
  pond.CloseBtn->Press();
  EXPECT_FALSE(pond.object->IsShown());
}

TEST_F(FishingTest, TheGaugeGoesByTimeAndOnlyCastsAboveThirtyAreStrong) {
  for (const auto [frames, power, strongCasts] : {std::tuple{17, 30, 0}, {16, 32, 1}}) {
    Cast(frames);
    EXPECT_EQ(pond.Power, power);
    EXPECT_EQ(Settings::GetInt("PowerFishing", 0), strongCasts);
    Reopen();
  }
  TouchGauge(InputEvent::Kind::TouchDown);
  for (int frame = 0; frame < 25; ++frame) world.Step(1 / 30.0f);
  EXPECT_EQ(pond.Power, 80) << "45 steps up, and 5 down again";
}

TEST_F(FishingTest, WithoutATicketNeitherCastNorBoostBegins) {
  user.FishingTicket = 0;
  Reopen();
  Cast();
  pond.Party->BoostButton->Press();
  EXPECT_TRUE(Onlooker::Reads(43003));
  EXPECT_FALSE(pond.IsFishing());
  EXPECT_EQ(user.FishingBoostTime, "0");
  // New tickets have just come, and the next ones come in a whole day.
  user.NextDungeonResetTime = std::to_string(++Now() + 86400);
  Step();
  EXPECT_EQ(pond.FishingTimer->Text(), "00 : 00 : 00");
}

TEST_F(FishingTest, RareFishFollowEveryFifthAndTenthCast) {
  for (const auto [casts, fish] : {std::pair{0, 8u}, {5, 9u}, {7, 8u}, {10, 10u}}) {
    user.FishingPlayCnt = casts;
    Reopen();
    EXPECT_EQ(pond.ActiveFishes.size(), fish) << casts;
  }
}

TEST_F(FishingTest, ReelingSweepsUpNeighboursTwiceAsFarInABoost) {
  for (const bool isBoosted : {false, true}) {
    Reopen();
    if (isBoosted) pond.Party->BoostButton->Press();
    Cast(45);
    ASSERT_TRUE(RunUntil([this] { return Count(&Fish::BaitMove) > 0; }));
    // The bystander rests beside the middle of the line, between the usual radius and that of a boost.
    Fish& bystander = *pond.FishList[0];
    bystander.Speed = 0;
    bystander.object->SetWorldPosition(pond.Fisher->PointInWorld(10) + Vec2{0.75f, 0});
    ASSERT_TRUE(UntilBite());
    ASSERT_TRUE(RunUntil([&] { return bystander.IsTakeBait || Count(&Fish::IsTakeBait) == 0; }));
    EXPECT_EQ(bystander.IsTakeBait, isBoosted);
  }
}

TEST_F(FishingTest, ABoostThatBeginsWhileReelingLeavesTheCatchOnTheLineAndEndsWithTheLastTicket) {
  user.FishingTicket = 2;
  Cast();
  ASSERT_TRUE(UntilBite());
  pond.Party->BoostButton->Press();
  EXPECT_EQ(Count(&Fish::IsTakeBait), 1);
  ASSERT_TRUE(RunUntil([this] { return ShowsRewards(); }));
  root->HUD->RewardWindow->object->Hide();
  Cast();
  ASSERT_TRUE(RunUntil([this] { return Count(&Fish::BaitMove) > 0; }));
  EXPECT_EQ(Count(&Fish::BaitMove), int(pond.FishList.size()) / 2);
  ASSERT_TRUE(UntilLanded());
  EXPECT_TRUE(pond.IsBoostMode());
  ASSERT_TRUE(RunUntil([this] { return ShowsRewards(); }));
  Wait(0.1f);
  EXPECT_FALSE(pond.IsBoostMode());
}

TEST_F(FishingTest, ALineThatEndsBeforeTheShoreStillLands) {
  pond.Fisher->FrontLine->SetLocalPosition({0, 5000});
  Cast();
  EXPECT_TRUE(RunUntil([this] { return ShowsRewards() && !pond.IsFishing(); }));
}

TEST_F(FishingTest, ItemsGoByLevelAndMembershipAndHammersByType) {
  user.FishingSpotLevel = 3;
  const double percent = root->GameData->GetTableDataByID<MembershipData3>(0)->FishingReward;
  for (const int membership : {0, 1}) {
    user.Membership3 = membership;
    const FishingCatch paid = FishingCatch::Grant({1, 1, 2});
    double expected = 0, items = 0;
    for (const FishingData* row : paid.rows)
      expected += row->ItemMOD * 3 + membership * int(percent * row->ItemMOD * 3 / 100);
    for (const ItemData& line : paid.rewards) {
      if (line.ID == int(Item::FishingHammer))
        EXPECT_EQ(line.Count, 5);
      else
        items += line.Count;
    }
    EXPECT_EQ(items, expected);
  }
  EXPECT_EQ(user.FishingHammer, 30);
  for (const Ref<Fish>& fish : pond.FishList) EXPECT_EQ(FishingCatch::Grant({fish->FishType}).rows.size(), 1u);
}

TEST_F(FishingTest, AnUpgradeCostsHammersAndHoursAndCompletesWhileClosed) {
  const int price = root->GameData->GetTableDataByID<FishingLevelData>(3)->NeedHammer;
  user.FishingSpotLevel = 3;
  user.FishingHammer = price - 1;
  pond.StructureBtn->Press();
  EXPECT_EQ(pond.Popup->AfterStatItems[0]->CurrStat->Text(), "+400%");
  pond.Popup->LevelUpBtn->Press();
  EXPECT_EQ(user.SpotUpgradeTime, "0");
  user.FishingHammer = price;
  pond.Popup->LevelUpBtn->Press();
  EXPECT_EQ(user.FishingHammer, 0);
  EXPECT_EQ(pond.Popup->Timer->Text(), "03:00:00");

  ContentUI::Instance().DeactivateTown();
  Now() += 10800;
  TownMap::Shown()->FishingBtn->Press();
  EXPECT_EQ(user.FishingSpotLevel, 4);
  EXPECT_EQ(user.SpotUpgradeTime, "0");
  EXPECT_EQ(pond.SpotLevel->Text(), "Lv.4");
}

TEST_F(FishingTest, TwoAdsADayShortenAnUpgrade) {
  user.ADFree = 1;
  user.FishingSpotLevel = 3;
  user.FishingHammer = 10000;
  pond.StructureBtn->Press();
  pond.Popup->LevelUpBtn->Press();
  const std::int64_t end = std::stoll(user.SpotUpgradeTime);
  for (int press = 0; press < 3; ++press) pond.Popup->AdAccelerateBtn->Press();
  EXPECT_EQ(user.SpotUpgradeTime, NumberText(end - 3600));
  EXPECT_EQ(pond.Popup->RewardAdCount->Text(), "0/2");
  EXPECT_TRUE(Onlooker::Reads(90909));
}

TEST_F(FishingTest, TheBookPagesBetweenTheFirstAndTheHighestLevel) {
  FishInfoPopup& book = *pond.FishInfo;
  pond.FishInfoBtn->Press();
  EXPECT_FALSE(book.PrevBtn->object->IsShown());
  book.NextBtn->Press();
  EXPECT_EQ(book.Items[0]->Rewardcount->Text(),
            "x" + NumberText(2 * root->GameData->GetTableDataByID<FishingData>(0)->ItemMOD));
  EXPECT_EQ(int(book.Items.size()), root->GameData->TableDataDic<FishingData>().size());
  PressBack();
  user.FishingSpotLevel = root->GameData->TableDataDic<FishingLevelData>().size();
  pond.FishInfoBtn->Press();
  EXPECT_FALSE(book.NextBtn->object->IsShown());
}

TEST(FishingLineTest, ItSwaysSmoothlyAlsoAfterAMonth) {
  constexpr double Month = 30 * 86400;
  for (int step = 0; step < 50; ++step) {
    const double time = Month * 10 + step * 0.2;
    const float change = std::abs(PerlinNoise(time + 0.2, 0.5) - PerlinNoise(time, 0.5));
    EXPECT_GT(change, 0) << step;
    EXPECT_LT(change, 0.4f) << step;
  }
}

}  // namespace

}  // namespace kestrune
