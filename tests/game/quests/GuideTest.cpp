#include "engine/ui/Label.h"
#include "engine/ui/Spotlight.h"
#include "engine/ui/TouchLock.h"
#include "game/quests/TutorialSystem.h"
#include "game/quests/UIGuideTutorial.h"
#include "game/quests/guides/GuideTutorialHand.h"
#include "game/quests/guides/GuideTutorialNPC.h"
#include "game/quests/guides/TutorialCharacter.h"
#include "game/ui/Messages.h"
#include "game/ui/OneButtonPopup.h"
#include "tests/game/ui/WindowsTest.h"

namespace kestrune {
namespace {

class GuideTest : public WindowsTest {
 protected:
  Ref<Button> MakeButton(const std::string& name, Vec2 position) {
    const Ref<Button> button = Object::Make(name, hud->object)->Add<Button>();
    button->object->GetRect()->SetAnchoredPosition(position);
    button->OnClick.AddForever([this, name] { trace += name + " "; });
    return button;
  }
  void PointAt(Ref<Button> button, std::string word) {
    guide.ActivateHand("animation", button->object, Note(std::move(word)), false, false, true);
  }

  UIGuideTutorial& guide = *root->TutorialUI;
  const Ref<Button> a = MakeButton("a", {-200, 0}), b = MakeButton("b", {200, 0});
};

TEST_F(GuideTest, OnlyTheTargetCanBePressedAndTheOthersKeepTheirState) {
  const Ref<Button> spent = MakeButton("spent", {0, 300});
  spent->Interactable = false;
  PointAt(a, "done");
  EXPECT_TRUE(a->Get<SpotlightMark>());
  Tap(b);
  EXPECT_EQ(Taken(), "");
  Tap(a);
  EXPECT_EQ(Taken(), "a done ");
  EXPECT_FALSE(a->Get<SpotlightMark>() || root->TutorialSystem->TutorialFader->object->IsShownInTree());
  Tap(a);
  EXPECT_EQ(Taken(), "a ") << "whoever has tapped the target may go on at once";
  Wait(0.3f);
  for (const Ref<Button>& button : {a, b, spent}) Tap(button);
  EXPECT_EQ(Taken(), "a b ");
}

TEST_F(GuideTest, DuringATutorialACalmTapAnywherePressesTheTarget) {
  root->IsOnTutorial = true;
  guide.ActivateHands({[this] { return a; }, [] { return Ref<Button>(); }, [this] { return b; }, [this] { return a; }},
                      Note("end"));
  Wait(0.9f);
  Tap(b);
  EXPECT_EQ(Taken(), "") << "in haste";
  Wait(0.1f);
  Tap(b);
  EXPECT_EQ(Taken(), "a ");
  Tap(b);
  EXPECT_EQ(Taken(), "") << "the second half of a double tap, though that button is lit by now";
  Wait(0.3f);
  Tap(b);
  Tap(a);
  EXPECT_EQ(Taken(), "b a end ") << "the lit button takes a hasty one";
  EXPECT_FALSE(TouchLock::IsOn());
}

TEST_F(GuideTest, ADroppedStepNeverRunsItsAction) {
  PointAt(a, "first");
  PointAt(b, "second");
  a->Press();
  EXPECT_TRUE(guide.IsHandActive());
  guide.ActivateNPC("Hello", Note("speech"));
  guide.DeactivateAllButtons();
  guide.ReleaseTutorial();
  Tap(b);
  EXPECT_EQ(Taken(), "a b ");

  root->SceneLoadManager->ActiveScene = "Customize";
  PointAt(a, "elsewhere");
  Tap(a);
  EXPECT_EQ(Taken(), "a ");
}

TEST_F(GuideTest, NothingLeavesTheScreenLocked) {
  PointAt(a, "done");
  Inform("The connection is lost", Note("ok"));
  Wait(0.5f);
  Tap(dialog->OneButtonPop->OKBtn);
  a->object->Destroy();
  Step();
  EXPECT_EQ(Taken(), "ok done ");

  guide.DeactivateAllButtons();
  Tap(b);
  EXPECT_EQ(Taken(), "");
  Wait(13);
  Tap(b);
  EXPECT_EQ(Taken(), "b ");
}

TEST_F(GuideTest, AWorldTargetIsMarkedWhereTheCameraSeesIt) {
  const Ref<Button> sign = Object::Make("Sign")->Add<Button>();
  const Rectangle view = root->MainCam->View();
  sign->object->SetWorldPosition(view.Center() + view.Size() / 4);
  guide.ActivateHand("animation", sign->object, {}, false, true, false);
  const auto onScreen = [this](Ref<Object> thing) { return root->UICam->WorldToScreen(Vec2(thing->WorldPosition())); };
  EXPECT_LT(Distance(onScreen(root->TutorialSystem->Targetter), Vec2{540, 960}), 1);
  sign->object->SetWorldPosition(view.Center() + view.Size());
  Step();
  EXPECT_LT(Distance(onScreen(guide.TutorialHand->Pointer), Vec2{540, 910}), 1);
}

TEST_F(GuideTest, TheSpeechClosesOnlyAfterItHasSlidIn) {
  guide.ActivateNPC("Hello", Note("closed"));
  Tap(a);
  EXPECT_EQ(guide.TutorialNPC->Text->Text(), "");
  Wait(0.7f);
  EXPECT_EQ(guide.TutorialNPC->Text->Text(), "Hello");
  Tap(a);
  EXPECT_EQ(Taken(), "closed ");
  EXPECT_FALSE(guide.TutorialNPC->object->IsShown());
}

TEST_F(GuideTest, TheSpeechGoesWithItsStepHoweverSoon) {
  guide.ActivateNPC("Hello", Note("closed"));
  PointAt(a, "done");
  a->Press();
  EXPECT_EQ(Taken(), "a closed done ");
  EXPECT_FALSE(guide.TutorialNPC->object->IsShown());
}

TEST_F(GuideTest, AMirroredCharacterFlashesAReadableSpeechTenTimes) {
  const Ref<TutorialCharacter> character = Object::Make("Guard")->Add<TutorialCharacter>();
  const Ref<Object> bubble = Object::Make("Bubble", character->object);
  bubble->Hide();
  character->Speech = {bubble};
  character->SpeechText = {bubble->Add<Label>()};
  character->object->SetLocalScale({-1, 1, 1});
  character->FlashSpeech("Help!");
  int shown = 0;
  for (int tenths = 0; tenths < 350; ++tenths) {
    const bool wasShown = bubble->IsShown();
    world.Step(0.1f);
    shown += !wasShown && bubble->IsShown();
  }
  EXPECT_EQ(shown, 10);
  EXPECT_FALSE(bubble->IsShown());
  EXPECT_GT(bubble->WorldScale().x, 0);
}

}  // namespace
}  // namespace kestrune
