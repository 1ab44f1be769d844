#pragma once

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/draw/Atlas.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/Localized.h"
#include "game/data/GameData.h"
#include "game/hud/StageUI.h"
#include "game/net/RemoteData.h"
#include "game/rules/TimeManager.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/ContentWindow.h"
#include "game/ui/MessageWindow.h"
#include "harness/AllWindows.h"
#include "tests/game/ui/WindowsTest.h"

namespace kestrune {

// The main screen of a new player on a regular channel, filled and shown. Whatever fails inside a frame fails the test.
class HudTest : public WindowsTest {
 protected:
  HudTest() {
    Random::Seed(1);
    user.SetAccountInfo(UserData::AccountInfoType::Channel, "1");
    hud->Initialize();
    hud->ActivateStageContent(true);
    hud->SetGameUIPlayMod();
    Step();
  }
  ~HudTest() override { EXPECT_EQ(Log::ErrorCount(), errors); }

  void MakeWindows() {
    AllWindows::Make();
    ASSERT_TRUE(WaitFor(AllWindows::AreMade));
    user.CurrentStage = 0;
  }
  // The toast that shows, which is taken away; empty for none.
  std::string TakeToast() {
    const std::string text = IsOpen(hud->MessageWindow) ? hud->MessageWindow->Text->Text() : "";
    hud->MessageWindow->object->Hide();
    return text;
  }
  static bool Shown(const Ref<Object>& object) { return object->IsShown(); }
  template <class T>
  static bool Shown(const Ref<T>& widget) {
    return widget->object->IsShown();
  }
  Ref<Sprite> SpriteNamed(std::string_view name) const { return root->UIAtlas->Find(name); }

  const int errors = Log::ErrorCount();
  UserData& user = *root->UserData;
  const Ref<StageUI> overlay = hud->StageUI;
  const Ref<ContentUI> content = hud->ContentUI;
};

}  // namespace kestrune
