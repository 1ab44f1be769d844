/*
 * Brings a seeded game to the point where the town is on screen and loaded, and gives the tests
 * built on it ways to wait, to press Back and to move the clock.
 */
#pragma once

#include "engine/base/Random.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/rules/TimeManager.h"
#include "game/state/UserData.h"
#include "game/town/BoostParty.h"
#include "game/town/TownContent.h"
#include "game/town/village/TownMap.h"
#include "game/ui/RewardWindow.h"
#include "harness/BootedGame.h"
#include "harness/CraftsPlay.h"
#include "harness/Onlooker.h"
#include "tests/game/app/places/PlaceTest.h"

namespace kestrune {

// A player who stands in the town, with the lumberyard, the pond and the restaurant open to him.
class CraftsTest : public PlaceTest {
 protected:
  CraftsTest() {
    Random::Seed(5);
    CraftsPlay::Grow();
    root->LoadVillage(false);
    EXPECT_TRUE(RunUntil([this] { return TownMap::Shown() && !root->IsLoadingStage; }));
    Wait(1.5f);
  }

  // Workers are waited for before each look at the condition, so their finished work is seen in
  // the same frame.
  static bool RunUntil(const std::function<bool()>& condition) {
    return BootedGame::RunUntil([&condition] {
      Tasks::WaitForWorkers();
      return condition();
    });
  }
  void PressBack() {
    Input::Add({.kind = InputEvent::Kind::KeyDown, .key = Key::Back});
    Step();
  }
  bool ShowsRewards() const { return root->HUD->RewardWindow->object->IsShown(); }
  std::int64_t& Now() const { return root->TimeManager->NowTime; }

  // Bound once at construction: a test that replaces root->UserData would leave this pointing at
  // the old object.
  UserData& user = *root->UserData;
};

}  // namespace kestrune
