#pragma once

#include "engine/base/Log.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/SFXManager.h"
#include "game/rules/TimeManager.h"
#include "game/state/UserData.h"
#include "game/town/TownContent.h"
#include "game/town/TownPopup.h"
#include "game/town/TownScreen.h"
#include "game/town/Village.h"
#include "game/town/village/TownMap.h"
#include "game/ui/ContentWindow.h"
#include "game/ui/PopupManager.h"
#include "game/ui/RewardWindow.h"
#include "tests/game/app/places/PlaceTest.h"

namespace kestrune {

// A player who has opened every building, standing in the town. Whatever fails inside a frame fails the test.
class TownTest : public PlaceTest {
 protected:
  TownTest() {
    user.Tutorial = Tutorial::EquipmentSlot;
    user.PlayerLevel = 60;
    user.DragonLevel = 25;
    user.ADFree = 1;
    MakeMainWindows();
    Arrive();
  }
  ~TownTest() override { EXPECT_EQ(Log::ErrorCount(), errors); }

  void Arrive() {
    root->LoadVillage(false);
    WaitUntil([this] { return IsAtRest() && !windows.IsMakingWindows(); });
    TakeToast();
  }
  TownMap& Map() const { return *Village::Instance()->TownMap; }
  TownContent& Town() const { return *windows.TownPopup->TownContent; }
  std::int64_t Now() const { return root->TimeManager->NowTime; }
  // Moves the clock on, and lets it tick once.
  void Skip(std::int64_t seconds) {
    root->TimeManager->NowTime += seconds;
    root->TimeManager->OnChangeTime();
    for (Object* screen : windows.TownPopup->object->Children())
      if (screen->IsShownInTree()) screen->Get<TownScreen>()->OnFrame();
  }
  void CloseRewards() {
    WaitUntil([this] { return root->HUD->RewardWindow->object->IsShown(); });
    WaitUntil([this] {
      root->HUD->RewardWindow->OnBackButtonPressed();
      return !root->HUD->RewardWindow->object->IsShown();
    });
  }

  const int errors = Log::ErrorCount();
  UserData& user = *root->UserData;
  ContentUI& windows = *root->HUD->ContentUI;
};

}  // namespace kestrune
