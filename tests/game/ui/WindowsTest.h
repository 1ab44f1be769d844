#pragma once

#include <gmock/gmock.h>

#include <chrono>
#include <thread>

#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Input.h"
#include "engine/draw/Screen.h"
#include "engine/ui/Button.h"
#include "engine/ui/RecentTaps.h"
#include "engine/ui/Rect.h"
#include "game/app/places/SceneLoadManager.h"
#include "game/battle/stage/StageManager.h"
#include "game/hud/HUD.h"
#include "game/ui/PopupManager.h"
#include "game/ui/TwoButtonPopup.h"
#include "game/ui/UIPopupWindow.h"
#include "tests/game/GameTest.h"

namespace kestrune {

// The main screen in a normal stage, with a finger and the back key.
class WindowsTest : public GameTest {
 protected:
  WindowsTest() {
    Screen::SetSize(ReferenceSize);
    root->SceneLoadManager->ActiveScene = "Stage";
    Step();
  }

  void Step() { world.Step(1 / 60.0f); }
  // For what is read in the background. False after half a minute.
  bool WaitFor(const std::function<bool()>& condition) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(30);
    while (!condition() && std::chrono::steady_clock::now() < end) {
      Step();
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return condition();
  }
  void PressBack() {
    Input::Add({.kind = InputEvent::Kind::KeyDown, .key = Key::Back});
    Step();
  }
  void Touch(InputEvent::Kind kind, Ref<Component> widget) {
    const Vec2 center = widget->object->GetRect()->WorldArea().Center();
    Input::Add({.kind = kind, .position = root->UICam->WorldToScreen(center)});
    Step();
  }
  void Tap(Ref<Component> widget) {
    Touch(InputEvent::Kind::TouchDown, widget);
    Touch(InputEvent::Kind::TouchUp, widget);
  }

  // Until the player has seen what his last tap has brought.
  void Look() {
    for (const double end = Time::RealNow() + RecentTaps::Pause; Time::RealNow() <= end;) Step();
  }

  // An action that leaves a word in the trace.
  Action Note(std::string word) {
    return [this, word] { trace += word + " "; };
  }
  std::string Taken() { return std::exchange(trace, {}); }

  const Ref<HUD> hud = root->HUD;
  const Ref<UIPopupWindow> dialog = hud->UIPopupWindow;
  const Ref<PopupManager> popups = PopupManager::Instance();
  const Ref<StageManager> stage = Object::Make("Stage")->Add<StageManager>();
  std::string trace;
};

}  // namespace kestrune
