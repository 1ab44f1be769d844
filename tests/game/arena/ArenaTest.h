#pragma once

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "game/ui/RewardWindow.h"
#include "harness/BootedGame.h"
#include "server/TestControl.h"

namespace kestrune {

// A player of a month on the stage, against the local server.
class ArenaTest : public testing::Test {
 protected:
  using Topic = UserData::DataType;

  ArenaTest() {
    BootedGame::AcceptTerms();
    BootedGame::SaveAccount("ready-month");
    BootedGame::Start();
    EXPECT_TRUE(BootedGame::RunUntil([] { return BootedGame::IsIn("Stage"); }));
    Windows().CloseAllContent();
  }
  ~ArenaTest() override { EXPECT_EQ(Log::ErrorCount(), errors); }

  static UserData& User() { return *Root::Instance()->UserData; }
  static HUD& Hud() { return *Root::Instance()->HUD; }
  static ContentUI& Windows() { return ContentUI::Instance(); }
  static void Wait(float seconds) {
    BootedGame::RunUntil([] { return false; }, seconds);
  }
  // How many requests to that path have come in since the last question.
  int Requests(std::string_view path) {
    Wait(0.2f);
    return int(std::ranges::count_if(game.Server.Control().TakeRequests(),
                                     [&](const ServerRequest& request) { return request.path.ends_with(path); }));
  }

  const int errors = Log::ErrorCount();
  BootedGame game;
  World world;
};

}  // namespace kestrune
