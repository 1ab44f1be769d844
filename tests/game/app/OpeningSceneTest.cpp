/*
 * Plays the opening story in a running place, from its pages of pictures through the creation of
 * the hero to the load of the stage. The fixture stops at the moment when the first picture begins
 * to show. From there each test lets time pass or presses a button, and measures how long the
 * story takes to reach a state written as page and picture count, such as 0:2.
 */
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/boot/OpeningScene.h"
#include "game/app/places/PlaceChanger.h"
#include "game/growth/hero/costumes/FirstCustomizePopup.h"
#include "game/hud/HUD.h"
#include "game/ui/Messages.h"
#include "game/ui/UIPopupWindow.h"
#include "tests/game/app/places/PlaceTest.h"

namespace kestrune {
namespace {

// Three pages of four pictures; the first picture has just begun to fade in.
class OpeningSceneTest : public PlaceTest {
 protected:
  OpeningSceneTest() {
    // Listening starts before the first change of scene, so no load is missed; the comparison adds
    // 1 for a matching step and 0 for others.
    PlaceChanger::Of(*root).OnStep.AddForever([this](std::string_view step) { stageLoads += step == "Location"; });
    root->LoadCustomize();
    WaitUntil([this] { return Scene() == "Customize"; });
    opening = world.Find<OpeningScene>();
    EXPECT_NEAR(WaitUntil([this] { return Seen() == "0:1"; }), 0.5, 0.06);
  }

  // The page, and how many of its pictures have begun to show.
  std::string Seen() const {
    // If two pages were shown at once, both would be in the text, as in 0:41:1. Waiting for a
    // single page thus also proves that the others are hidden.
    std::string seen;
    for (int i = 0; const CutSceneImg& page : opening->Cutscenes) {
      const auto shows = [](const Ref<WidgetGroup>& picture) { return picture->Opacity > 0; };
      if (page.Scene->IsShown()) seen += fmt::format("{}:{}", i, std::ranges::count_if(page.Images, shows));
      ++i;
    }
    return seen;
  }
  double Until(const char* seen) {
    return WaitUntil([&] { return Seen() == seen; });
  }

  // Fills in the form in the order that it needs: name, save, confirm. The check before it makes
  // sure that the hero did not count as made earlier.
  void CreateHero() {
    Wait(0.1f);
    EXPECT_FALSE(root->UserData->BaseCustomSet);
    opening->CharacterCreation->NickName->SetTyped("Robin");
    opening->CharacterCreation->SaveBtn->Press();
    opening->CharacterCreation->ConfirmBtn->Press();
  }

  Ref<OpeningScene> opening;
  int stageLoads = 0;
};

TEST_F(OpeningSceneTest, LeftAloneItShowsEveryPictureAndLeadsToTheStage) {
  // The turn of a page takes no extra time: 0:4 to 1:1 is one hold of 1.5 s like the others.
  for (const char* next : {"0:2", "0:3", "0:4", "1:1", "1:2", "1:3", "1:4", "2:1", "2:2", "2:3", "2:4"})
    EXPECT_NEAR(Until(next), 1.5, 0.04) << next;
  EXPECT_FALSE(root->UserData->BaseCustomSet);
  EXPECT_NEAR(WaitUntil([this] { return opening->CharacterCreation->object->IsShown(); }), 1.5, 0.04);
  CreateHero();
  EXPECT_TRUE(root->UserData->BaseCustomSet);
  // The story is over by now, so these presses must not load the stage a second time.
  opening->Skip->Press();
  opening->SkipCutBtn->Press();
  Wait(WholeChange);
  EXPECT_EQ(Scene(), "Stage");
  EXPECT_EQ(stageLoads, 1);
}

TEST_F(OpeningSceneTest, ATapBringsTheNextPicture) {
  opening->NextBtn->Press();
  EXPECT_LT(Until("0:2"), 0.05);
}

TEST_F(OpeningSceneTest, TheStoryWaitsBehindAMessage) {
  Inform("The account cannot be stored.");
  // Five seconds would be enough for three more pictures if the story went on behind the message.
  Wait(5);
  EXPECT_EQ(Seen(), "0:1");
  root->HUD->UIPopupWindow->OnBackButtonPressed();
  EXPECT_NEAR(Until("0:2"), 1.5, 0.04);
}

TEST_F(OpeningSceneTest, HurryingInTheFirstHoldShowsThePageAndKeepsItsTime) {
  opening->SkipCutBtn->Press();
  EXPECT_LT(Until("0:4"), 0.05);
  // The whole page is shown at once but stays for the holds of all four pictures, 6 s.
  EXPECT_NEAR(Until("1:1"), 4 * 1.5, 0.1);
}

TEST_F(OpeningSceneTest, HurryingLaterShowsTheRestAfterThisHoldAndEndsThePage) {
  Until("0:2");
  opening->SkipCutBtn->Press();
  // The second picture's hold runs to its end, then the third and fourth come together and share
  // one last hold.
  EXPECT_NEAR(Until("0:4"), 1.5, 0.04);
  EXPECT_NEAR(Until("1:1"), 1.5, 0.04);
}

TEST_F(OpeningSceneTest, HurryingTwiceOpensTheNextPageWholeAndTheOldOneIsOver) {
  Until("0:2");
  opening->SkipCutBtn->Press();
  // The first press hurries the page, the second leaves it. The new page opens with all its
  // pictures and stays for four holds.
  opening->SkipCutBtn->Press();
  EXPECT_LT(Until("1:4"), 0.05);
  EXPECT_NEAR(Until("2:1"), 4 * 1.5, 0.1);
  // On the last page the second press ends the story, and the form opens.
  opening->SkipCutBtn->Press();
  opening->SkipCutBtn->Press();
  CreateHero();
  EXPECT_EQ(stageLoads, 1);
}

TEST_F(OpeningSceneTest, SkippingEndsItAtOnce) {
  opening->Skip->Press();
  EXPECT_FALSE(opening->Canvas->IsShown());
  CreateHero();
  EXPECT_TRUE(root->UserData->BaseCustomSet);
  Wait(WholeChange);
  EXPECT_EQ(Scene(), "Stage");
  EXPECT_TRUE(IsAtRest());
}

}  // namespace
}  // namespace kestrune
