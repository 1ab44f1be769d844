#include "game/gacha/GetEffectPopup.h"
#include "tests/game/gacha/CardWindowsTest.h"

namespace kestrune {

namespace {

using GetEffectPopupTest = CardWindowsTest;

TEST_F(GetEffectPopupTest, ItClosesOnlyAfterASecondAndAHalfAndRunsItsActionOnce) {
  const GetEffectPopup& popup = *content.GetEffectPopup;
  content.ActivateDragonGetEffect(1, Note("dragon"));
  Wait(1.4f);
  PressBack();
  Tap(popup.CloseBtn);
  EXPECT_TRUE(popup.Dragon->IsShownInTree());
  EXPECT_FALSE(popup.NoticeClose->IsShown() || popup.ClassUp->IsShown());
  Wait(0.1f);
  PressBack();
  EXPECT_EQ(Taken(), "dragon ");

  content.ActivateDragonSwordGetEffect(0, {});
  Wait(1.6f);
  EXPECT_TRUE(popup.DragonSword->IsShownInTree());
  Tap(popup.CloseBtn);
  EXPECT_EQ(Taken(), "");
  EXPECT_EQ(Stacked(), 0);
}

TEST_F(GetEffectPopupTest, WithNothingToPresentItsCallerGoesOn) {
  const Log::Capture quiet([](Log::Level, std::string_view) {});
  content.ActivateDragonGetEffect(99, Note("dragon"));
  content.ActivateDragonSwordGetEffect(99, Note("sword"));
  EXPECT_EQ(Taken(), "dragon sword ");
  EXPECT_FALSE(IsOpen(content.GetEffectPopup));
  EXPECT_EQ(Stacked(), 0);
}

}  // namespace

}  // namespace kestrune
