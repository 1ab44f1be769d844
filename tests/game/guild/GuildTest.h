#pragma once

#include <gtest/gtest.h>

#include <optional>

#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/guild/GuildMap.h"
#include "game/guild/Membership.h"
#include "game/hud/HUD.h"
#include "game/net/HttpRequest.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/MessageWindow.h"
#include "game/ui/RewardWindow.h"
#include "harness/BootedGame.h"
#include "harness/GuildPlay.h"
#include "harness/Onlooker.h"

namespace kestrune {

// The whole game against the local server; each boot may be another account's.
class GuildTest : public testing::Test {
 protected:
  static constexpr int WildGeese = 5;

  ~GuildTest() override {
    world.reset();
    Tasks::WaitForWorkers();
    EXPECT_EQ(Log::ErrorCount(), errors);
  }

  void Boot(const std::string& player) {
    world.reset();
    world.emplace();
    Run(game.Play(player));
  }
  static void Run(Routine routine, float seconds = 60) {
    bool done = false;
    const Ref<Object> host = Object::Make("Test");
    host->Keep();
    host->Add<Component>()->StartRoutine(Finish(std::move(routine), &done));
    EXPECT_TRUE(BootedGame::RunUntil([&] { return done; }, seconds));
    host->Destroy();
  }
  static void Wait(float seconds) {
    BootedGame::RunUntil([] { return false; }, seconds);
  }
  // And waits for the server.
  static void Press(const Ref<Button>& button) {
    button->Press();
    Wait(0.2f);
  }
  static void PressAndConfirm(const Ref<Button>& button) {
    button->Press();
    ASSERT_TRUE(Onlooker::Press("OKBtn"));
    Wait(0.3f);
  }
  static void SetRubies(int count) { Root::Instance()->AddDia(count - User().Dia); }
  static UserData& User() { return *Root::Instance()->UserData; }
  static ContentUI& Content() { return ContentUI::Instance(); }
  static bool Toasted(int text) { return Root::Instance()->HUD->MessageWindow->Text->Text() == LocalizedText(text); }

  BootedGame game;

 private:
  static Routine Finish(Routine routine, bool* done) {
    co_await std::move(routine);
    *done = true;
  }

  const int errors = Log::ErrorCount();
  std::optional<World> world;
};

}  // namespace kestrune
