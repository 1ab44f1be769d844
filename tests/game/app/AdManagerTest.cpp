#include "engine/device/ScriptedAds.h"
#include "engine/ui/Image.h"
#include "game/app/services/AdManager.h"
#include "tests/game/app/places/PlaceTest.h"

namespace kestrune {
namespace {

class AdManagerTest : public PlaceTest {
 protected:
  void Start() {
    manager.InitAd();
    Wait(0.2f);
  }
  void Ask(const char* type = "TEST") {
    manager.ShowRewardedAd(type, [this] { ++rewards; });
  }
  bool IsWaiting() const { return root->HUD->Loading->object->IsShown(); }

  ScriptedAds& ads = RewardedAds::Use<ScriptedAds>();
  AdManager& manager = *AdManager::Instance();
  int rewards = 0;
};

TEST_F(AdManagerTest, AWatchedAdPaysOnceHalfASecondLaterAndTheNextIsLoaded) {
  Start();
  Start();
  EXPECT_EQ(ads.Loads, 1);
  root->SetTimeScale(0);
  Ask();
  EXPECT_TRUE(IsWaiting());
  EXPECT_NEAR(WaitUntil([this] { return rewards > 0; }), 0.5, 0.04);
  Wait(1);
  EXPECT_EQ(rewards, 1);
  EXPECT_FALSE(IsWaiting());
  EXPECT_EQ(ads.Loads, 2);
  EXPECT_TRUE(manager.IsRewardedAdReady);
}

TEST_F(AdManagerTest, AnAdThatIsClosedEarlyOrFailsPaysNothingAndLeavesNoVeil) {
  Start();
  for (const auto outcome : {Script::Outcome::Cancel, Script::Outcome::Failure}) {
    const int loads = ads.Loads;
    ads.NextOutcome = outcome;
    Ask();
    ads.NextOutcome = Script::Outcome::Success;
    Wait(1);
    EXPECT_FALSE(IsWaiting());
    EXPECT_EQ(ads.Loads, loads + 1);
  }
  EXPECT_EQ(ads.Shows, 2);
  EXPECT_EQ(rewards, 0);
}

TEST_F(AdManagerTest, WithoutAnAdTheFirstTapLoadsOneAndTheSecondShowsIt) {
  ads.IsConsentGiven = false;
  Start();
  EXPECT_EQ(ads.Loads, 0);
  Ask();
  EXPECT_EQ(TakeToast(), Text(90914));
  EXPECT_FALSE(IsWaiting());
  Wait(1);
  Ask("OTHER");
  EXPECT_EQ(TakeToast(), Text(90914));
  Wait(1);
  EXPECT_EQ(rewards, 0);
  Ask();
  Wait(1);
  EXPECT_EQ(rewards, 1);
}

TEST_F(AdManagerTest, WhoIsFreeOfAdsIsPaidAtOnce) {
  root->UserData->ADFree = 1;
  Ask();
  EXPECT_EQ(rewards, 1);
  EXPECT_FALSE(IsWaiting());
  EXPECT_EQ(ads.Loads + ads.Shows, 0);
}

}  // namespace
}  // namespace kestrune
