/*
 * Checks the short-lived effects of the main screen: bursts of icons, banners, messages, flying
 * icons and typed text. Each test starts an effect on the HUD that HudTest has set up, waits a
 * measured time and reads what is shown, so the waits are chosen to fall just before or after a
 * moment of change. Several tests start an effect again or cut it short, because what is left of
 * the first run must not show in the next.
 */
#include "game/app/pools/PoolManager.h"
#include "game/battle/stage/drops/FlyingIcon.h"
#include "game/hud/effects/CropItem.h"
#include "game/hud/effects/KillEvent.h"
#include "game/hud/effects/SideMessenger.h"
#include "game/hud/effects/TutorialText.h"
#include "game/hud/effects/WorldChatMsg.h"
#include "game/ui/ContentUI.h"
#include "tests/game/hud/HudTest.h"

namespace kestrune {

namespace {

using HudEffects = HudTest;

// With the time scale at 0 the burst has to run on real time. Its 18 icons end in a single "+25",
// which comes between 2 and 2.4 seconds and is gone 2.2 seconds later.
TEST_F(HudEffects, ABurstEndsInOneGainEvenWhileTheGameStandsStill) {
  root->SetTimeScale(0);
  hud->ActivateDiaEffect(25);
  EXPECT_EQ(hud->PersistentEffectList.size(), 18u);
  Wait(2);
  EXPECT_FALSE(Shown(hud->RubyPlus));
  Wait(0.4f);
  EXPECT_TRUE(Shown(hud->RubyPlus) && hud->PersistentEffectList.empty());
  EXPECT_EQ(hud->RubyPlus->Text(), "+25");
  Wait(2.2f);
  EXPECT_FALSE(Shown(hud->RubyPlus));
}

TEST_F(HudEffects, ABurstCutByAChangeOfPlaceAddsNothingToTheNextOne) {
  // Both cuts come before the gain would show, one early in the burst and one late.
  for (const float cut : {0.2f, 1.5f}) {
    hud->ActivateCoinEffect(111);
    Wait(cut);
    hud->RestoreUIEffectToPool();
    Wait(2.5f);
    EXPECT_FALSE(Shown(hud->GoldPlus));
  }
  // If the two cut bursts of 111 were still counted, the sum would be 1722 and no longer read
  // "+1.5K".
  hud->ActivateCoinEffect(1500);
  Wait(2.4f);
  EXPECT_EQ(hud->GoldPlus->Text(), "+1.5K");
}

TEST_F(HudEffects, ADropFliesOverTheBarsAndUnderTheWindows) {
  const Ref<FlyingIcon> icon = FlyingIcon::Take(Template::Find("Drop/CoinIcon"), {}, 1);
  // Of siblings the later one is drawn on top, so the icon has to stand after the bars and before
  // the windows.
  EXPECT_GT(icon->object->SiblingIndex(), hud->AllContent->SiblingIndex());
  EXPECT_LT(icon->object->SiblingIndex(), hud->ContentUI->object->SiblingIndex());
}

TEST_F(HudEffects, AMilestoneIsPaidOnceAndAtOnce) {
  KillEvent& banner = *hud->EnemyKillEvent;
  hud->UpdateDailyKillCount(299);
  EXPECT_FALSE(banner.object->IsShown());
  hud->UpdateDailyKillCount(1);
  EXPECT_EQ(banner.KillCount->Text(), "300!!");
  // The 300th kill pays 25 rubies and moves the goal to 600 before the banner is touched.
  EXPECT_EQ(std::tuple(user.Dia, user.KillCountDest, user.KillRubyReward), std::tuple(25, 600, 1));
  Wait(2.5f);
  EXPECT_EQ(banner.Timer->Text(), Localized(100054, 2));
  EXPECT_EQ(hud->KillCountText->Text(), Localized(100046, 300));
  Tap(banner.RewardButton);
  EXPECT_FALSE(banner.object->IsShown());
  // Neither the tap nor the time after it may pay again.
  Wait(3);
  EXPECT_EQ(user.Dia, 25);

  // A banner that the way to town cuts short is not there afterwards.
  hud->UpdateDailyKillCount(300);
  hud->ActivateStageContent(false);
  hud->ActivateStageContent(true);
  EXPECT_FALSE(banner.object->IsShown());

  user.KillRubyReward = 18;
  hud->UpdateDailyKillCount(300);
  // Kill 600 made it 50 rubies with 900 as the goal. With the reward count at 18, kill 900 pays
  // nothing and leaves the goal where it is.
  EXPECT_EQ(std::tuple(user.Dia, user.KillCountDest, user.KillCount), std::tuple(50, 900, 900));
}

TEST_F(HudEffects, TheTemplesBuffsAreListedOnceAndOutlastAStageLoad) {
  hud->ActivateTempleMessenger();
  EXPECT_TRUE(hud->EnableMessenger && hud->MessengerList.empty());

  // Three of the six places are filled, and -1 stands for an empty one, so three lines are
  // expected. The first call found no cards and is still running, yet it must add none.
  user.TempleCard = {0, -1, 7, 2, -1, -1};
  hud->ActivateTempleMessenger();
  // A copy, so the lines can still be examined when the messenger has dropped its own list.
  const auto lines = hud->MessengerList;
  ASSERT_EQ(lines.size(), 3u);
  EXPECT_TRUE(lines[1]->Text->Text().starts_with(Localized(45008) + "+"));
  // Clears the pools as a stage load would, while the lines are in use. They must go on moving
  // afterwards.
  PoolManager::Instance()->ClearAllPool();
  Wait(1.2f);
  EXPECT_EQ(lines[0]->Get<Rect>()->AnchoredPosition(), (Vec2{150, 420}));
  Wait(2);
  EXPECT_FALSE(hud->EnableMessenger);
  for (const auto& line : lines) EXPECT_FALSE(Shown(line));
}

TEST_F(HudEffects, ASecondAnnouncementHoldsTheBannerAnew) {
  hud->ActivateWorldChatMsg("first", -258, 0.5f);
  Wait(3);
  hud->ActivateWorldChatMsg("<b>second", -258, 0.5f);
  Wait(3);
  // Six seconds after the first message the banner is still fully visible, and a second later it
  // is gone. So the hold is counted from the second message.
  EXPECT_EQ(hud->WorldChatMsg->Message->Opacity, 1);
  // Tags in a message must appear as they were typed, not change the look of the text.
  EXPECT_FALSE(hud->WorldChatMsg->Text->Markup);
  Wait(1);
  EXPECT_FALSE(Shown(hud->WorldChatMsg));
}

TEST_F(HudEffects, AFlyingIconArrivesAfterHalfASecondOfRealTime) {
  root->SetTimeScale(0);
  const Ref<CropItem> icon =
      CropItem::Fly(SpriteNamed("icon_crops"), hud->HeroButton->object, hud->GoldIcon, Note("there"), 2, 1);
  Wait(0.45f);
  EXPECT_EQ(Taken(), "");
  Wait(0.1f);
  EXPECT_EQ(Taken(), "there ");
  EXPECT_LT(Distance(Vec2(icon->object->WorldPosition()), Vec2(hud->GoldIcon->WorldPosition())), 0.01f);
  EXPECT_FALSE(Shown(icon));
}

TEST_F(HudEffects, ATextIsTypedByCharactersWithAColouredTail) {
  const Ref<Label> label = Object::Make("Typed", hud->object)->Add<Label>();
  label->object->Add<TutorialText>()->SetText("가나c", 1);
  // The Korean letters take several bytes each, so the text has to grow by whole characters. The
  // colour begins after the first one, and its closing tag comes with the last.
  for (const char* typed : {"가", "가<color=#EFCA00>나", "가<color=#EFCA00>나c</color>"}) {
    EXPECT_EQ(label->Text(), typed);
    Wait(0.12f);
  }
}

}  // namespace

}  // namespace kestrune
