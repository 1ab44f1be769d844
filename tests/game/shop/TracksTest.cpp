#include <algorithm>

#include "game/app/Localized.h"
#include "game/net/requests/MailInfo.h"
#include "game/shop/InAppPurchase.h"
#include "game/shop/tracks/FundContentPopup.h"
#include "game/shop/tracks/PassContentPopup.h"
#include "game/shop/tracks/RewardTrack.h"
#include "game/shop/tracks/TrackItem.h"
#include "game/shop/tracks/TrackPage.h"
#include "game/shop/tracks/TrackWindow.h"
#include "game/social/mail/MailClaim.h"
#include "game/state/UserData.h"
#include "game/ui/Messages.h"
#include "tests/game/shop/ShopTest.h"

namespace kestrune {

namespace {

using User = UserData;

struct TrackCase {
  const char* name;
  bool isFund;
  int tab, asset, product, source;
  int User::*progress, User::*claimed, User::*premiumClaimed;
  // A progress at which two steps are open, the second of them, and what both bring in their first premium cell.
  int reached, step, premiumKey, premiumSum;
};

class TracksTest : public ShopTest, public testing::WithParamInterface<TrackCase> {};

TEST_P(TracksTest, PaysTheFreeLaneAtOnceAndThePremiumLaneAfterALatePurchase) {
  const TrackCase& track = GetParam();
  user.*track.progress = track.reached;
  TrackWindow& window =
      track.isFund ? static_cast<TrackWindow&>(Make(content.FundContentPopup)) : Make(content.PassContentPopup);
  track.isFund ? content.ActivateFundContent() : content.ActivatePassContent();
  const Object& dot = *window.PassDot.at(track.tab);
  EXPECT_TRUE(dot.IsShown());
  window.PassButtons.at(track.tab)->Press();
  Step();
  TrackPage& page = *window.PassList.at(track.tab);
  EXPECT_EQ(int(page.Track().Source), track.source);
  const auto row = [&page](int index) {
    return (*std::ranges::find(page.PassScrollView->Items(), index, [](auto& item) { return item->Index; }))
        ->object->Get<TrackItem>();
  };

  row(2)->GetBtn->Press();
  EXPECT_EQ(user.*track.claimed, 0);
  row(0)->GetBtn->Press();
  Step();
  EXPECT_EQ(user.*track.claimed, track.step);
  EXPECT_EQ(user.*track.premiumClaimed, 0);
  EXPECT_FALSE(dot.IsShown());
  EXPECT_TRUE(row(1)->FreeItems[0]->Rewarded->IsShown() && row(1)->PremiumItems[0]->Locked->IsShown());

  Buy(page.PassBuyBtn);
  Buy(page.PassBuyBtn);
  EXPECT_EQ(Toast(), Localized(90923));
  EXPECT_EQ(InAppPurchase::BoughtCount(track.product), 1);
  const MailData mail{
      .ID = 1, .PurchaseID = 1, .Title = "", .Desc = "", .Reward = {{{"index", track.asset}, {"value", 1}}}};
  GrantMails({mail}, {1});
  Step();
  EXPECT_TRUE(dot.IsShown() && page.Passbought->IsShown() && row(1)->PremiumItems[0]->Dot->IsShown());
  Buy(page.PassBuyBtn);
  EXPECT_EQ(Toast(), Localized(90922));

  const double before = user.GetAsset(Item(track.premiumKey));
  row(1)->GetBtn->Press();
  row(1)->GetBtn->Press();
  Step();
  EXPECT_EQ(user.GetAsset(Item(track.premiumKey)) - before, track.premiumSum);
  EXPECT_EQ(user.*track.premiumClaimed, track.step);
  EXPECT_FALSE(dot.IsShown());
}

const TrackCase tracks[] = {
    {"Stage", false, 0, 300049, 58, 103, &User::MaxStage, &User::StagePassReward, &User::PremiumStagePassReward, 29, 20,
     300002, 230},
    {"Level", false, 1, 300050, 59, 99, &User::PlayerLevel, &User::LevelPassReward, &User::PremiumLevelPassReward, 10,
     10, 300002, 330},
    {"Box", false, 2, 300051, 60, 95, &User::BoxLevel, &User::BoxPassReward, &User::PremiumBoxPassReward, 5, 4, 300002,
     345},
    {"Skill", false, 3, 300052, 61, 101, &User::SkillGachaLevel, &User::SkillPassReward, &User::PremiumSkillPassReward,
     3, 3, 300002, 550},
    {"Coworker", false, 4, 300053, 62, 97, &User::CoworkerGachaLevel, &User::CoworkerPassReward,
     &User::PremiumCoworkerPassReward, 3, 3, 300002, 550},
    {"RubyFund", true, 0, 300054, 63, 78, &User::RubyFundLv, &User::RubyFundReward, &User::PremiumRubyFundReward, 2, 2,
     300002, 750},
    {"BoxFund", true, 1, 300056, 64, 74, &User::BoxFundLv, &User::BoxFundReward, &User::PremiumBoxFundReward, 2, 2,
     300044, 260},
    {"FruitFund", true, 2, 300055, 65, 76, &User::DragonFruitFundLv, &User::DragonFruitFundReward,
     &User::PremiumDragonFruitFundReward, 2, 2, 300006, 260},
};
INSTANTIATE_TEST_SUITE_P(Shop, TracksTest, testing::ValuesIn(tracks), [](const auto& info) { return info.param.name; });

}  // namespace

}  // namespace kestrune
