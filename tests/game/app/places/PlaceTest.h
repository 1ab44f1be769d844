#pragma once

#include <string>
#include <vector>

#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "engine/base/Tasks.h"
#include "engine/ui/Label.h"
#include "game/app/places/SceneLoadManager.h"
#include "game/app/places/UIFader.h"
#include "game/data/GameData.h"
#include "game/hud/HUD.h"
#include "game/net/requests/PlayerRankData.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/MessageWindow.h"
#include "tests/game/GameTest.h"

namespace kestrune {

// A game on a fresh device, whose clock waits for files that are being read.
class PlaceTest : public GameTest {
 protected:
  // Longer than any change takes from its call until its veil is gone.
  static constexpr float WholeChange = 3.2f;

  PlaceTest() {
    Settings::DeleteAll();
    // Whoever enters the arena has chosen his opponent.
    root->PVPEnemyData = Held<PVPPlayerData>::Make();
  }
  ~PlaceTest() override { Settings::DeleteAll(); }

  void Step() {
    Tasks::WaitForWorkers();
    world.Step(1 / 60.0f);
  }
  void Wait(float seconds) {
    for (int frames = int(seconds * 60 + 0.5f); frames > 0; --frames) Step();
  }
  // The seconds until the condition holds, which it must within a minute.
  template <class Condition>
  double WaitUntil(Condition condition) {
    const double start = Time::RealNow();
    while (!condition() && Time::RealNow() < start + 60) Step();
    EXPECT_TRUE(condition());
    return Time::RealNow() - start;
  }

  const std::string& Scene() const { return root->SceneLoadManager->ActiveScene; }
  bool IsVeiled() const { return root->UIFader->FadeCanvas->IsShown() || root->UIFader->StageFadeCanvas->IsShown(); }
  // Nothing is left of any change: the player sees and touches.
  bool IsAtRest() const {
    return !IsVeiled() && !TouchLock::IsOn() && !root->IsLoadingStage && !root->IsLoadingSplash &&
           !root->SceneLoadManager->IsLoading() && !root->UIFader->FieldLoading->IsShown();
  }

  std::string Text(int id) const { return std::string(root->GameData->LocalizedText(id)); }
  // The text of the toast, which is then taken away; empty when there is none.
  std::string TakeToast() {
    MessageWindow& toast = *root->HUD->MessageWindow;
    const std::string text = toast.object->IsShown() ? toast.Text->Text() : "";
    toast.object->Hide();
    return text;
  }

  void MakeMainWindows() {
    root->HUD->ContentUI->CreateMainWindows();
    WaitUntil([this] { return !root->HUD->ContentUI->IsMakingWindows(); });
  }
};

}  // namespace kestrune
