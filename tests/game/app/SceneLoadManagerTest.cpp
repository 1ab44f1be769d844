#include "engine/draw/Veil.h"
#include "engine/scene/ContentFiles.h"
#include "engine/ui/Image.h"
#include "game/hud/StageUI.h"
#include "game/ui/OneButtonPopup.h"
#include "game/ui/UIPopupWindow.h"
#include "tests/game/app/places/PlaceTest.h"

namespace kestrune {
namespace {

using SceneLoadManagerTest = PlaceTest;

TEST_F(SceneLoadManagerTest, LoadsThenActivatesAndTakesNoOtherRequestMeanwhile) {
  SceneLoadManager& loader = *root->SceneLoadManager;
  const Ref<Object> old = Object::Make("Old");
  std::string calls;
  const auto note = [&](const char* call) {
    return [&, call] {
      calls += fmt::format("{} {};", call, Scene());
      EXPECT_FALSE(old);
      EXPECT_FALSE(loader.LoadSceneByName("Village", {}, {}));
    };
  };
  root->SetTimeScale(0);
  EXPECT_TRUE(loader.LoadSceneByName("StageSelect", note("load"), note("activate")));
  EXPECT_FALSE(loader.LoadSceneByName("Village", note("load"), note("activate")));
  EXPECT_EQ(Time::Scale(), 1);
  EXPECT_TRUE(old);
  Wait(0.2f);
  EXPECT_EQ(calls, "load StageSelect;activate StageSelect;");
  EXPECT_TRUE(loader.LoadSceneByName("StageSelect", {}, {}));
}

TEST_F(SceneLoadManagerTest, OnlyTheObjectNamedLikeTheSceneStays) {
  ContentFiles::Put("templates/Scene/Misnamed.json", R"({"name": "Stray"})");
  std::vector<std::string> tops;
  root->SceneLoadManager->LoadSceneByName("Misnamed",
                                          [&] {
                                            for (const Object* top : world.Roots())
                                              if (!top->IsDestroyed() && !top->IsKept()) tops.push_back(top->Name);
                                          },
                                          {});
  WaitUntil([this] { return Scene() == "Misnamed"; });
  EXPECT_TRUE(tops.empty());
  ContentFiles::RemovePut();
}

TEST_F(SceneLoadManagerTest, AFailureIsShownAndTheLoaderGoesOn) {
  const Log::Capture quiet([](Log::Level, std::string_view) {});
  const std::string technical = "StageSelect Scene Load Error :: broken";
  const struct {
    bool isTestBuild, failsInLoad;
    std::string message;
  } cases[] = {{true, true, technical}, {false, false, technical}, {false, true, Text(100164)}};
  for (const auto& [isTestBuild, failsInLoad, message] : cases) {
    root->TestServerSet = isTestBuild;
    int calls = 0;
    const std::function<void()> pass = [&] { ++calls; }, fail = [] { throw std::runtime_error("broken"); };
    EXPECT_TRUE(
        root->SceneLoadManager->LoadSceneByName("StageSelect", failsInLoad ? fail : pass, failsInLoad ? pass : fail));
    Wait(0.2f);
    const Label& shown = *root->HUD->UIPopupWindow->OneButtonPop->Message;
    EXPECT_TRUE(shown.object->IsShownInTree());
    EXPECT_EQ(shown.Text(), message);
    EXPECT_EQ(calls, 1);
  }
}

class UIFaderTest : public PlaceTest {
 protected:
  UIFaderTest() { root->SetTimeScale(0); }
  UIFader& fader = *root->UIFader;
};

TEST_F(UIFaderTest, ACoverTakesTheVeilFromAFadeInAndKeepsIt) {
  std::string ends;
  fader.FadeOutDiagnol({}, 0.1f);
  Wait(0.2f);
  fader.FadeInDiagnol([&] { ends += "in "; }, 2);
  Wait(0.5f);
  fader.FadeOutDiagnol([&] { ends += "out "; }, 0.8f);
  Wait(0.2f);
  fader.FadeInDiagnol([&] { ends += "short "; }, 0.2f);
  Wait(2);
  EXPECT_EQ(ends, "short out in ");
  EXPECT_EQ(fader.TransitionEffect->Factor, 1);
  EXPECT_TRUE(fader.TransitionEffect->object->IsShownInTree());
}

TEST_F(UIFaderTest, ThePanelComesLateAndItsDotsAndBarRunInRealTime) {
  root->HUD->StageUI->DieMessage->Show();
  fader.SetFadingImage("ui_battle_btn", "Away", false);
  EXPECT_NEAR(WaitUntil([this] { return fader.FieldLoading->IsShown(); }), 0.28, 0.02);
  EXPECT_FALSE(root->HUD->StageUI->DieMessage->IsShown());
  EXPECT_EQ(Rect::Of(*fader.FieldText->object).AnchoredPosition().y, -120);
  Wait(0.1f);
  EXPECT_NEAR(fader.LoadingBarFill->Fill, 0.5, 0.01);
  for (const char* dots : {"", ".", "..", "...", ""}) {
    EXPECT_EQ(fader.FieldTextDot->Text(), dots);
    Wait(0.28f);
  }
  EXPECT_LT(fader.LoadingBarFill->Fill, 1);
  fader.FadeInStage({}, 1);
  Step();
  EXPECT_EQ(fader.LoadingBarFill->Fill, 1);

  // A panel that has not come yet stays away once the veil lifts.
  fader.SetFadingImage("", "Guild", true);
  EXPECT_EQ(Rect::Of(*fader.FieldText->object).AnchoredPosition().y, -220);
  fader.FadeInDiagnol({}, 0.1f);
  Wait(0.5f);
  EXPECT_FALSE(fader.FieldLoading->IsShown());
}

TEST_F(UIFaderTest, TheWayBackShowsItsPictureAloneBehindTheStageVeil) {
  root->LoadStage(false, true);
  Wait(0.6f);
  EXPECT_TRUE(fader.PrevLoading->IsShownInTree() && fader.StageFadeCanvas->IsShown());
  EXPECT_FALSE(fader.LoadingBar->IsShown() || fader.FieldImage->object->IsShown() || fader.FadeCanvas->IsShown());
  EXPECT_EQ(fader.FieldText->Text() + fader.FieldTextDot->Text(), "");
  Wait(WholeChange);
  EXPECT_FALSE(fader.PrevLoading->IsShown());
}

}  // namespace
}  // namespace kestrune
