#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/hud/HUD.h"
#include "game/ui/ContentUI.h"
#include "game/ui/MessageWindow.h"
#include "game/ui/PopupManager.h"
#include "harness/AllWindows.h"
#include "tests/game/ui/WindowsTest.h"

namespace kestrune {

// For the windows that give, sell and explain things.
class ItemWindowsTest : public WindowsTest {
 protected:
  void MakeWindows() {
    AllWindows::Make();
    ASSERT_TRUE(WaitFor(AllWindows::AreMade));
  }
  static int Stacked() { return int(PopupManager::Instance()->Stack().size()); }
  const std::string& Toast() { return hud->MessageWindow->Text->Text(); }
  // Buttons that note their names and numbers in `pressed`.
  std::vector<Ref<Button>> Tabs(const std::string& name) {
    std::vector<Ref<Button>> tabs;
    for (int i = 0; i < 8; ++i) {
      tabs.push_back(Object::Make(name)->Add<Button>());
      tabs.back()->OnClick.AddForever([this, name, i] { pressed += name + std::to_string(i) + " "; });
    }
    return tabs;
  }

  ContentUI& content = *hud->ContentUI;
  std::string pressed;
};

}  // namespace kestrune
