#include "engine/device/Device.h"
#include "engine/ui/Label.h"
#include "game/hud/automation/UISavingMode.h"
#include "game/net/HttpRequest.h"
#include "game/ui/ConnectionLostPopup.h"
#include "tests/game/ui/WindowsTest.h"

namespace kestrune {
namespace {

class Dialog : public WindowsTest {
 protected:
  void Tell(Action ok, bool withoutButton = false) {
    dialog->object->Show();
    dialog->ShowOneButtonMsgPop(std::move(ok), "Hear this", withoutButton);
  }
  void Ask(Action ok) {
    dialog->object->Show();
    dialog->ShowTwoButtonMsgPop(
        std::move(ok),
        [this] {
          trace += "cancel ";
          dialog->object->Hide();
        },
        "Sure?");
  }
  bool IsClosed() const { return !dialog->object->IsShown() && popups->Stack().empty(); }

  const Ref<OneButtonPopup> one = dialog->OneButtonPop;
  const Ref<TwoButtonPopup> two = dialog->TwoButtonPop;
};

TEST_F(Dialog, EachWayOutRunsItsActionsOnceAndCloses) {
  const struct {
    bool asks;
    Ref<Button> button;
    std::string expected;
  } cases[] = {{false, one->OKBtn, "ok "},
               {false, {}, "ok "},
               {true, two->OKBtn, "ok cancel "},
               {true, two->CancelBtn, "cancel "},
               {true, {}, "cancel "}};
  for (const auto& [asks, button, expected] : cases) {
    for (int twice = 0; twice < 2; ++twice) asks ? Ask(Note("ok")) : Tell(Note("ok"));
    EXPECT_EQ(popups->Stack().size(), 1u);
    button ? Tap(button) : PressBack();
    EXPECT_EQ(Taken(), expected);
    EXPECT_TRUE(IsClosed());
  }
}

TEST_F(Dialog, OneThatAnActionShowsWaitsForItsOwnAnswer) {
  for (const bool firstAsks : {false, true})
    for (const bool secondAsks : {false, true}) {
      SCOPED_TRACE(testing::Message() << firstAsks << secondAsks);
      const auto next = [&] { secondAsks ? Ask(Note("second")) : Tell(Note("second")); };
      firstAsks ? Ask(next) : Tell(next);
      Look();
      Tap(firstAsks ? two->OKBtn : one->OKBtn);
      EXPECT_EQ(Taken(), firstAsks ? "cancel " : "");
      EXPECT_EQ(popups->Stack().size(), 1u);
      Look();
      Tap(secondAsks ? two->OKBtn : one->OKBtn);
      EXPECT_EQ(Taken(), secondAsks ? "second cancel " : "second ");
      EXPECT_TRUE(IsClosed());
    }
}

TEST_F(Dialog, AQuestionOutlastsAMessageOverIt) {
  Ask(Note("yes"));
  Tell(Note("read"));
  PressBack();
  EXPECT_EQ(Taken(), "read ");
  Tap(two->OKBtn);
  EXPECT_EQ(Taken(), "yes cancel ");
  EXPECT_TRUE(IsClosed());
}

TEST_F(Dialog, WithoutAButtonItAnswersByItselfInGameTime) {
  Tell(Note("ok"), true);
  EXPECT_FALSE(one->OKBtn->object->IsShown());
  EXPECT_TRUE(popups->Stack().empty());
  Time::SetScale(0);
  Wait(3);
  Time::SetScale(1);
  Wait(2.4f);
  EXPECT_EQ(Taken(), "");
  Wait(0.2f);
  EXPECT_EQ(Taken(), "ok ");
  EXPECT_TRUE(IsClosed());
}

TEST_F(Dialog, WithoutAButtonItAlsoAnswersWhenTheGameStandsStill) {
  Time::SetScale(0);
  Tell(Note("ok"), true);
  Wait(10);
  EXPECT_EQ(Taken(), "ok ");
}

TEST_F(Dialog, NoOrdinaryMessageReplacesOneThatEndsThePlay) {
  root->HttpRequest->Dialogs->ShowMessage("No connection", Note("quit"));
  Tell(Note("read"));
  Tap(one->OKBtn);
  EXPECT_EQ(Taken(), "quit ");
  Tell(Note("read"));
  Tap(one->OKBtn);
  EXPECT_EQ(Taken(), "read ");
}

TEST_F(Dialog, AnOutageIsToldOverTheVeilAndUnderOtherMessagesAndThePowerSaveScreen) {
  hud->ActivateLoading(true);
  root->HttpRequest->Dialogs->ShowMessage("Another device", Note("end"));
  root->HttpRequest->Dialogs->ShowConnectionLost(true);
  Wait(1);
  // Both have their button in the same place.
  Tap(hud->ConnectionLost->QuitBtn);
  EXPECT_EQ(Taken(), "end ");
  // This hand was tapping something else when the message came to sight.
  Look();
  Tap(hud->ConnectionLost->QuitBtn);
  // Whoever sleeps beside the phone is not to be woken by a bright window.
  hud->ActivatePowerSaveMode();
  Wait(1);
  Tap(hud->ConnectionLost->QuitBtn);
  EXPECT_FALSE(Device::TakeQuitRequest());
  hud->UISavingMode->Leave();
  Look();
  Tap(hud->ConnectionLost->QuitBtn);
  EXPECT_FALSE(Device::TakeQuitRequest());
  Wait(1);
  Tap(hud->ConnectionLost->QuitBtn);
  EXPECT_TRUE(Device::TakeQuitRequest());
}

TEST_F(Dialog, TheDelayedAnswerNeverConfirmsALaterMessage) {
  Tell(Note("first"), true);
  Wait(1);
  Tell(Note("second"));
  Wait(3);
  EXPECT_EQ(Taken(), "");
  Tap(one->OKBtn);
  EXPECT_EQ(Taken(), "second ");
}

TEST_F(Dialog, ItsButtonStaysOnTheScreenHoweverLongTheMessage) {
  std::string text;
  for (int i = 0; i < 60; ++i) text += "A long line from the server.\n";
  dialog->object->Show();
  dialog->ShowOneButtonMsgPop({}, text);
  EXPECT_GT(Rect::Of(*one->OKBtn->object).WorldArea().min.y, root->UICam->View().min.y);
}

TEST_F(Dialog, CanBeAnsweredOverTheLoadingVeil) {
  hud->ActivateLoading(true);
  Tell(Note("ok"));
  Tap(one->OKBtn);
  EXPECT_EQ(Taken(), "ok ");
}

}  // namespace
}  // namespace kestrune
