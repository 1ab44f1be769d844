#pragma once

#include <gmock/gmock.h>

#include "engine/base/Log.h"
#include "engine/base/Tasks.h"
#include "engine/scene/World.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "harness/BootedGame.h"

namespace kestrune {

// The whole game against the local server, played with the routines of the harness. No error may be logged.
class PlayedGameTest : public testing::Test {
 protected:
  ~PlayedGameTest() override {
    world.reset();
    Tasks::WaitForWorkers();
    EXPECT_EQ(Log::ErrorCount(), errors);
  }

  // Starts the game as that player, up to the first moment in the stage. A run before ends like that of a device that
  // loses its power.
  void Boot(std::string_view player) {
    world.reset();
    world.emplace();
    BootedGame::AcceptTerms();
    BootedGame::SaveAccount(player);
    BootedGame::Start();
    ASSERT_TRUE(BootedGame::RunUntil([] { return BootedGame::IsIn("Stage"); }));
    Windows().CloseAllContent();
    Windows().object->Hide();
  }

  static UserData& User() { return *Root::Instance()->UserData; }
  static HUD& Hud() { return *Root::Instance()->HUD; }
  static ContentUI& Windows() { return ContentUI::Instance(); }
  static void Run(Routine routine, float seconds = 60) { EXPECT_TRUE(BootedGame::Run(std::move(routine), seconds)); }
  static void Wait(float seconds) {
    BootedGame::RunUntil([] { return false; }, seconds);
  }

  const int errors = Log::ErrorCount();
  BootedGame game;
  std::optional<World> world{std::in_place};
};

}  // namespace kestrune
