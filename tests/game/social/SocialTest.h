#pragma once

#include <gtest/gtest.h>

#include <optional>

#include "engine/device/ScriptedSignIn.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/net/HttpRequest.h"
#include "game/net/RemoteData.h"
#include "game/social/SideMenu.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "game/ui/TwoButtonPopup.h"
#include "game/ui/UIPopupWindow.h"
#include "harness/BootedGame.h"
#include "harness/Onlooker.h"
#include "harness/RunningGame.h"
#include "server/TestControl.h"

namespace kestrune {

// The booted game against the local server.
class SocialTest : public testing::Test {
 protected:
  using Info = UserData::AccountInfoType;

  ~SocialTest() override { world.reset(); }

  // Ends the last run like a device that loses its power.
  void Start() {
    world.reset();
    world.emplace();
    BootedGame::Start();
    ASSERT_TRUE(BootedGame::RunUntil([] { return BootedGame::IsIn("Stage"); }));
    Windows().CloseAllContent();
  }
  void StartAs(std::string_view player, int channel = 1) {
    BootedGame::AcceptTerms();
    BootedGame::SaveAccount(player, channel);
    Start();
  }
  static bool Reboots(std::string_view scene = "Stage") {
    return BootedGame::RunUntil([] { return BootedGame::IsIn("Splash"); }) &&
           BootedGame::RunUntil([scene] { return BootedGame::IsIn(scene); });
  }

  static UserData& User() { return *Root::Instance()->UserData; }
  static ContentUI& Windows() { return ContentUI::Instance(); }
  static void Settle() {
    RunningGame::Run(0.1f);
    EXPECT_TRUE(
        BootedGame::RunUntil([] { return !Root::Instance()->HttpRequest->IsBusy() && !Windows().IsMakingWindows(); }));
    RunningGame::Run(0.05f);
  }
  static void Press(std::string_view button) {
    EXPECT_TRUE(Onlooker::Press(button)) << button;
    Settle();
  }
  static void OpenFromMenu(std::string_view button) {
    Root::Instance()->HUD->SideMenuButton->Press();
    Press(button);
  }
  static void Agree() { Root::Instance()->HUD->UIPopupWindow->TwoButtonPop->OKBtn->Press(); }

  BootedGame game;
  ScriptedSignIn& signIn = SignIn::Use<ScriptedSignIn>();
  std::optional<World> world;
};

}  // namespace kestrune
