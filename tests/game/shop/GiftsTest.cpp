#include "engine/base/Settings.h"
#include "engine/device/ScriptedReview.h"
#include "engine/device/StoreReview.h"
#include "engine/ui/Button.h"
#include "game/app/Localized.h"
#include "game/quests/WeeklyQuestPopup.h"
#include "game/shop/ADPopup.h"
#include "game/shop/InAppPurchase.h"
#include "game/shop/InAppReviewManager.h"
#include "game/shop/gifts/NotiRewardPopup.h"
#include "game/shop/gifts/OfflinePopup.h"
#include "game/shop/membership/MembershipInfoPopup.h"
#include "game/shop/membership/MembershipItem.h"
#include "game/shop/membership/MembershipPopup.h"
#include "game/ui/Messages.h"
#include "tests/game/shop/ShopTest.h"

namespace kestrune {

namespace {

using ShopGiftsTest = ShopTest;

TEST_F(ShopGiftsTest, TheOfflineRewardFollowsTheTimeAwayUpToItsCap) {
  OfflinePopup& popup = Make(content.OfflinePopup);
  user.CurrentStage = 3;
  user.CurrentSection = 4;
  // Training coins: 3 + 0.1 x 34 in each ten minutes, for twelve hours at most.
  const struct {
    int away;
    const char* time;
    int coins;
  } cases[] = {{3600, "01:00:00", 38}, {7 * 86400, "12:00:00", 460}, {599, "00:09:59", 0}, {-86400, "00:00:00", 0}};
  for (const auto& [away, time, coins] : cases) {
    const std::string since = user.OfflineTime = std::to_string(now - away);
    user.TrainingCoin = 0;
    content.ActivateOfflinePopup();
    EXPECT_EQ(popup.Time->Text(), time);
    EXPECT_EQ(popup.NoReward->IsShown(), coins == 0);
    popup.RewardBtn->Press();
    popup.RewardBtn->Press();
    EXPECT_EQ(user.TrainingCoin, coins) << away;
    EXPECT_EQ(user.OfflineTime, coins > 0 ? std::to_string(now) : since);
  }
  // After a clock that was more than a day ahead, the time away counts from now on.
  user.OfflineTime = std::to_string(now + 86401);
  content.ActivateOfflinePopup();
  EXPECT_EQ(user.OfflineTime, std::to_string(now));
}

TEST_F(ShopGiftsTest, AnAdDoublesTheRoundedAmountTwiceADay) {
  OfflinePopup& popup = Make(content.OfflinePopup);
  user.ADFree = 1;
  user.CurrentStage = 0;
  user.CurrentSection = 9;
  user.TrainingCoin = 0;
  user.OfflineTime = std::to_string(now);
  content.ActivateOfflinePopup();
  // 3.9 x 3 is 11, and twice that 22.
  for (const int coins : {22, 44, 44}) {
    Pass(1900);
    popup.AdRewardBtn->Press();
    Wait(0.2f);
    EXPECT_EQ(user.TrainingCoin, coins);
  }
  EXPECT_EQ(Toast(), Localized(90909));
  EXPECT_EQ(popup.RewardAdCount->Text(), "0/2");
}

TEST_F(ShopGiftsTest, AnAdThatEndsWhenNothingIsDueAnyMoreIsNotSpent) {
  OfflinePopup& popup = Make(content.OfflinePopup);
  user.OfflineTime = std::to_string(now - 3600);
  content.ActivateOfflinePopup();
  popup.AdRewardBtn->Press();
  ASSERT_TRUE(WaitFor([this] { return IsOpen(content.ADPopup); }));
  popup.RewardBtn->Press();
  const int coins = user.TrainingCoin;
  // With ADFree the advertisement ends at once.
  user.ADFree = 1;
  content.ADPopup->AdBtn->Press();
  EXPECT_EQ(std::tuple(user.TrainingCoin, user.OfflineAd), std::tuple(coins, 2));
}

TEST_F(ShopGiftsTest, TheGiftBoxPaysOnceHoweverOftenItIsTapped) {
  NotiRewardPopup& popup = Make(content.NotiRewardPopup);
  const int boxes = user.ItemBox;
  for (int opening = 0; opening < 2; ++opening) {
    content.object->Show();
    content.ActivateNotiRewardPopup(1);
    popup.GetButton->Press();
    popup.GetButton->Press();
    EXPECT_EQ(user.ItemBox, boxes + 50 * opening);
    Wait(0.8f);
    EXPECT_EQ(user.ItemBox, boxes + 50);
    EXPECT_FALSE(popup.object->IsShown());
    EXPECT_FALSE(content.object->IsShown()) << "the empty container would count as an open window";
  }
  EXPECT_EQ(user.NotiReward, (std::vector{0, 1, 0}));
}

TEST_F(ShopGiftsTest, MembershipsPayTheirRubiesOnceADayAndTheOpenWindowFollowsTheClock) {
  MembershipPopup& popup = Make(content.MembershipPopup);
  content.ActivateMemberShip();
  root->AddMembership1(1);
  root->AddMembership3(1);
  EXPECT_EQ(popup.MembershipItems[2]->ApplyingText->Text(), "30d");
  EXPECT_TRUE(popup.Stars[3]->IsShown() && !popup.Stars[4]->IsShown());
  user.Dia = 0;
  popup.GetAllRewardBtn->Press();
  popup.MembershipItems[0]->Button->Press();
  popup.MembershipInfoPopup->GetRewardBtn->Press();
  EXPECT_EQ(user.Dia, 150);
  EXPECT_EQ(user.MemGetReward, (std::vector{1, 0, 1, 0}));

  root->RefreshDailyData();
  Pass(86400);
  EXPECT_EQ(popup.MembershipItems[2]->ApplyingText->Text(), "29d");
  EXPECT_TRUE(popup.GetAllRewardDot->IsShown());
  popup.MembershipInfoPopup->GetRewardBtn->Press();
  EXPECT_EQ(user.Dia, 200);

  popup.MembershipItems[1]->Button->Press();
  Buy(popup.MembershipInfoPopup->BuyIAPBtn);
  Buy(popup.MembershipInfoPopup->BuyIAPBtn);
  EXPECT_EQ(InAppPurchase::BoughtCount(51), 1);
}

TEST_F(ShopGiftsTest, TheVipOutfitTakesElevenStarsAndIsGivenOnce) {
  MembershipPopup& popup = Make(content.MembershipPopup);
  user.MembershipStar = 10;
  content.ActivateMemberShip();
  // It shares no piece with the gift of the first week.
  root->AddCustomizeItems(Make(content.WeeklyQuestPopup).CustomRewardID);
  const std::size_t costumes = user.CustomizeItems.size();
  popup.GetVIPRewardBtn->Press();
  EXPECT_EQ(Toast(), Localized(90117));
  user.MembershipStar = 11;
  popup.GetVIPRewardBtn->Press();
  popup.GetVIPRewardBtn->Press();
  EXPECT_EQ(user.CustomizeItems.size(), costumes + 4);
  EXPECT_TRUE(popup.VIPRewardGet->IsShown());
}

TEST_F(ShopGiftsTest, AReviewIsAskedForUnlessTheScreenSavesPower) {
  ScriptedReview& review = StoreReview::Use<ScriptedReview>();
  for (const bool saves : {true, false}) {
    hud->IsSaveMode = saves;
    root->ReviewManager->RequestReview();
    Wait(0.2f);
    EXPECT_EQ(review.Launches, saves ? 0 : 1);
  }
  EXPECT_EQ(Settings::GetInt("ReviewShown"), 1);
}

}  // namespace

}  // namespace kestrune
