#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/WidgetGroup.h"
#include "game/ui/AlertCommingSoon.h"
#include "game/ui/CombatPowerAlert.h"
#include "game/ui/ContentAlertWindow.h"
#include "game/ui/ContentWindow.h"
#include "game/ui/MessageWindow.h"
#include "game/ui/UICombatPowerMsg.h"
#include "game/ui/UIPopupMessage.h"
#include "tests/game/ui/WindowsTest.h"

namespace kestrune {
namespace {

// All of them go by real time, so the game stands still here.
class Messages : public WindowsTest {
 protected:
  Messages() { Time::SetScale(0); }

  // From the top down.
  std::vector<UICombatPowerMsg*> Lines() const {
    std::map<float, UICombatPowerMsg*> byHeight;
    hud->UIPopupMessage->object->ForEachInChildren<UICombatPowerMsg>([&](UICombatPowerMsg& line) {
      if (line.object->IsShown()) byHeight[-line.object->WorldPosition().y] = &line;
    });
    std::vector<UICombatPowerMsg*> lines;
    for (const auto& [height, line] : byHeight) lines.push_back(line);
    return lines;
  }
  std::string Titles() const {
    std::string titles;
    for (const UICombatPowerMsg* line : Lines()) titles += line->StatTitle->Text();
    return titles;
  }
};

TEST_F(Messages, ANewToastTakesThePlaceOfTheOldAndItsFullTime) {
  MessageWindow& toast = *hud->MessageWindow;
  hud->ActivateMessage("first", -150, true);
  EXPECT_TRUE(toast.Warning->IsShown());
  EXPECT_EQ(Rect::Of(*toast.MessageBG->object).AnchoredPosition(), Vec2(0, -150));
  Wait(1.5f);
  EXPECT_EQ(toast.MessageBG->Opacity, 1);

  hud->ActivateMessage("second");
  EXPECT_EQ(toast.Text->Text(), "second");
  EXPECT_EQ(toast.MessageBG->Opacity, 0.4f);
  EXPECT_FALSE(toast.Warning->IsShown());
  EXPECT_TRUE(hud->IsAllPopupClosed());
  Wait(1.8f);
  EXPECT_TRUE(toast.object->IsShown());
  Wait(0.2f);
  EXPECT_FALSE(toast.object->IsShown());
}

TEST_F(Messages, TouchesGoThroughThemButNotThroughTheVeil) {
  hud->ActivateStageContent(true);
  const Ref<Button> button = hud->HeroButton;
  button->object->Add<AlertCommingSoon>();
  button->object->MoveUnder(hud->AllContent.Get());
  button->object->SetWorldPosition(hud->object->WorldPosition());
  hud->ActivateMessage("toast");
  hud->ActivateContentAlert("icon_box", "banner");

  hud->ActivateLoading(true, 0.7f);
  Tap(button);
  EXPECT_EQ(hud->MessageWindow->Text->Text(), "toast");
  hud->ActivateLoading(false);
  Tap(button);
  EXPECT_EQ(hud->MessageWindow->Text->Text(), "Coming soon!");
}

TEST_F(Messages, TheVeilDarkensOnlyWhenItIsAskedTo) {
  hud->ActivateLoading(true, 0.7f);
  Wait(0.9f);
  EXPECT_FLOAT_EQ(hud->Loading->Color.a, 0.7f);
  hud->ActivateLoading(true, 0.7f);
  hud->ActivateLoading(false);
  hud->ActivateLoading(true);
  Wait(0.9f);
  EXPECT_FLOAT_EQ(hud->Loading->Color.a, 0.1f);
}

TEST_F(Messages, SevenLinesStandAtMostAndLeaveFromTheTop) {
  for (int i = 1; i <= 8; ++i) hud->ActivateCombatPowerAlert(std::to_string(i), "+1");
  EXPECT_EQ(Titles(), "2345678");
  const Vec3 lowest = Lines().back()->object->WorldPosition();
  const float secondLowest = Lines().at(5)->object->WorldPosition().y;
  Wait(0.85f);
  EXPECT_EQ(Titles(), "2345678");
  Wait(0.15f);
  EXPECT_EQ(Titles(), "345678");
  EXPECT_FLOAT_EQ(Lines().back()->object->WorldPosition().y, secondLowest);

  hud->ActivateCombatPowerAlert("9", "+1");
  EXPECT_EQ(Titles(), "3456789");
  EXPECT_EQ(Lines().back()->object->WorldPosition(), lowest);
  Wait(6 * 0.9f + 1.1f);
  EXPECT_EQ(Titles(), "9");
  Wait(0.4f);
  EXPECT_EQ(Titles(), "");
}

TEST_F(Messages, AChangeOfPowerIsWrittenWithItsSignAndColour) {
  const struct {
    int before, after;
    std::string text;
    Color color;
  } cases[] = {{1000, 1200, "1,200(+200)", {80 / 255.0f, 1, 0, 1}},
               {3200, 1000, "1,000(-2,200)", {1, 0, 0, 1}},
               {7, 7, "7(+0)", {0.5f, 0.5f, 0.5f, 1}}};
  for (const auto& [before, after, text, color] : cases) {
    // Leaves the line green and without its change.
    hud->ActivateCombatPowerAlert("Attack", "+1");
    hud->UIPopupMessage->ClearQueuedMessages();
    hud->ActivateCombatPowerAlert(before, after);
    ASSERT_EQ(Titles(), "Combat power");
    const UICombatPowerMsg& line = *Lines().front();
    EXPECT_EQ(line.CombatPowerText->Text() + line.IncreaseAmount->Text(), text);
    EXPECT_EQ(line.CombatPowerText->Color, Color());
    EXPECT_EQ(line.IncreaseAmount->Color, color);
    EXPECT_TRUE(IsOpen(line.IncreaseAmount));
  }
}

TEST_F(Messages, QuickChangesOfPowerAreOneLineWithTheirSum) {
  const auto sum = [this] { return Lines().back()->IncreaseAmount->Text(); };
  hud->ActivateCombatPowerAlert(1000, 1200);
  hud->ActivateCombatPowerAlert("Attack", "+1");
  hud->ActivateCombatPowerAlert(1200, 1250);
  EXPECT_EQ(Titles() + sum(), "AttackCombat power(+250)");
  Wait(3);
  EXPECT_EQ(Titles(), "");
  hud->ActivateCombatPowerAlert("Attack", "+1");
  hud->ActivateCombatPowerAlert(1250, 1260);
  EXPECT_EQ(Titles() + sum(), "AttackCombat power(+10)");
}

TEST_F(Messages, TheSingleBannerOfThePowerStaysForTwoSeconds) {
  CombatPowerAlert& alert = *hud->CombatPowerAlert;
  alert.object->Show();
  alert.Activate(1200, 1000);
  Wait(1.9f);
  EXPECT_TRUE(alert.object->IsShownInTree());
  EXPECT_EQ(alert.CombatPowerText->Text() + alert.IncreaseAmount->Text(), "1,000(-200)");
  Wait(0.2f);
  EXPECT_FALSE(alert.object->IsShown());
}

TEST_F(Messages, BannersTakeTurnsAndEachRunsItsOwnActionOnce) {
  const ContentAlertWindow& banner = *hud->ContentAlert;
  hud->ActivateContentAlert("icon_box", "first", Note("first"));
  EXPECT_FALSE(IsOpen(banner.Icon) || IsOpen(banner.Text));
  Wait(2);
  hud->ActivateContentAlert("icon_ruby", "second", [this] {
    trace += "second ";
    hud->ActivateContentAlert("icon_coin", "third");
  });
  EXPECT_TRUE(IsOpen(banner.Icon) && IsOpen(banner.Text));
  Wait(3);
  EXPECT_EQ(banner.Text->Text() + Taken(), "first");
  Wait(0.3f);
  EXPECT_EQ(Taken(), "first ");
  Wait(2);
  EXPECT_EQ(banner.Text->Text(), "second");
  EXPECT_TRUE(IsOpen(banner.Text));
  Wait(5.5f);
  EXPECT_EQ(Taken() + banner.Text->Text(), "second third");
  Wait(4);
  EXPECT_FALSE(banner.object->IsShown());
}

}  // namespace
}  // namespace kestrune
