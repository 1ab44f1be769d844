#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/guild/GuildMap.h"
#include "game/guild/Membership.h"
#include "game/net/HttpRequest.h"
#include "game/ui/MessageWindow.h"
#include "game/ui/RewardWindow.h"
#include "harness/GuildPlay.h"
#include "harness/Onlooker.h"
#include "tests/game/PlayedGameTest.h"

namespace kestrune {

// Each boot may use another account.
class GuildTest : public PlayedGameTest {
 protected:
  static constexpr int WildGeese = 5;

  // Presses the button, and waits for the server.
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
  static bool Toasted(int text) { return Root::Instance()->HUD->MessageWindow->Text->Text() == LocalizedText(text); }
};

}  // namespace kestrune
