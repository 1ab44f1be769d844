#pragma once

#include <gmock/gmock.h>

#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/state/UserData.h"
#include "harness/BootedGame.h"

namespace kestrune {

// For tests that play the whole game with the routines of the harness. No error may be logged.
class PlayedGameTest : public testing::Test {
 protected:
  ~PlayedGameTest() override { EXPECT_EQ(Log::ErrorCount(), errors); }

  static UserData& User() { return *Root::Instance()->UserData; }
  static HUD& Hud() { return *Root::Instance()->HUD; }
  static void Run(Routine routine, float seconds = 30) { EXPECT_TRUE(BootedGame::Run(std::move(routine), seconds)); }
  static void Wait(float seconds) {
    BootedGame::RunUntil([] { return false; }, seconds);
  }

  const int errors = Log::ErrorCount();
  BootedGame game;
  std::optional<World> world{std::in_place};
};

}  // namespace kestrune
