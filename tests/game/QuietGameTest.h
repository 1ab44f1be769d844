#pragma once

#include "engine/draw/Input.h"
#include "engine/ui/Button.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/ui/ContentUI.h"
#include "harness/EventClock.h"
#include "harness/ScreenButtons.h"
#include "tests/game/PlayedGameTest.h"

namespace kestrune {

// A late player while all events run. His battle stands still, so that only the test changes his state.
class QuietGameTest : public PlayedGameTest {
 protected:
  explicit QuietGameTest(bool duringEvents = true) {
    if (duringEvents) SetEventClock(game.Server, 3600);
    Run(game.Play("ready-month"));
    Settle();
  }

  // Lets windows open, replies come and scenes load.
  static void Settle() {
    const Root& root = *Root::Instance();
    Wait(0.3f);
    if (root.IsLoadingStage) {
      EXPECT_TRUE(BootedGame::RunUntil([&] { return !root.IsLoadingStage; }));
      Wait(2);
    }
    if (const StageManager* stage = StageManager::Instance())
      for (const Ref<Object>& team : {stage->MyTeam, stage->EnemyTeam}) team->Hide();
  }
  static void Press(Ref<Button> button) {
    button->Press();
    Settle();
  }
  static void PressBack() {
    Input::Add({.kind = InputEvent::Kind::KeyDown, .key = Key::Back});
    Settle();
  }
  // Null when no button of that name is in reach.
  static Ref<Button> Find(std::string_view name) {
    for (const Ref<Button>& button : ScreenButtons::InReach())
      if (button->object->Name == name) return button;
    return {};
  }
};

}  // namespace kestrune
