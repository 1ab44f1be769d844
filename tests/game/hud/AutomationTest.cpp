#include "engine/draw/Camera.h"
#include "engine/draw/Input.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Window.h"
#include "engine/ui/Slider.h"
#include "game/app/device/DeviceSettings.h"
#include "game/hud/automation/UISavingMode.h"
#include "tests/game/hud/HudTest.h"

namespace kestrune {

namespace {

using HudAutomation = HudTest;

TEST_F(HudAutomation, AutoCombatComesBackAfterASecondWhereItMay) {
  user.Tutorial = Tutorial::Stat;
  const struct {
    const char* name;
    bool dungeon, arena, tower, tutorial, locked;
    int dungeonLevel;
    bool comesBack, warns;
  } cases[] = {{"stage", false, false, false, false, false, 1, true, true},
               {"tower", false, false, true, false, false, 1, true, false},
               {"known dungeon", true, false, false, false, false, 2, true, false},
               {"first dungeon", true, false, false, false, false, 1, false, false},
               {"arena", false, true, false, false, false, 1, false, false},
               {"tutorial", false, false, false, true, false, 1, false, false},
               {"locked", false, false, false, false, true, 1, false, false}};
  for (const auto& mode : cases) {
    SCOPED_TRACE(mode.name);
    std::tie(stage->IsDungeon, stage->IsPVP, stage->IsTower) = std::tie(mode.dungeon, mode.arena, mode.tower);
    root->IsOnTutorial = mode.tutorial;
    user.DungeonLevel[0] = mode.dungeonLevel;
    hud->AutoButtonLock->SetShown(mode.locked);
    hud->AutoCombat = false;
    Wait(0.95f);
    EXPECT_FALSE(hud->AutoCombat);
    Wait(0.1f);
    EXPECT_EQ(hud->AutoCombat, mode.comesBack);
    EXPECT_EQ(Shown(hud->AutoCombatWarning), mode.warns);
    Wait(1.7f);
  }
}

TEST_F(HudAutomation, SkillsGoWithAutoCombatFromTheFirstFightOn) {
  const auto press = [this] {
    hud->AutoCombatButton->Press();
    return std::pair(hud->AutoCombat, hud->IsAutoSkill);
  };
  root->IsOnTutorial = true;
  EXPECT_EQ(press(), std::pair(false, true));
  // The fight begins while the player still steers and auto combat is off.
  root->IsOnTutorial = false;
  EXPECT_EQ(press(), std::pair(true, true));
  EXPECT_EQ(press(), std::pair(false, false));
}

TEST_F(HudAutomation, TheScreenGoesDarkAfterTheChosenIdleTime) {
  // Ten seconds of game time a frame.
  root->SetTimeScale(600);
  const auto darkAfter = [this](int frames) {
    for (int i = 0; i < frames; ++i) Step();
    return hud->IsSaveMode;
  };
  for (const int never : {0, 5}) {
    DeviceSettings::PowerSave.Set(never);
    EXPECT_FALSE(darkAfter(200));
  }
  DeviceSettings::PowerSave.Set(1);
  // Down and up within a frame.
  for (const auto kind : {InputEvent::Kind::TouchDown, InputEvent::Kind::TouchUp})
    Input::Add({.kind = kind, .finger = 1, .position = {10, 10}});
  EXPECT_FALSE(darkAfter(17));
  EXPECT_TRUE(darkAfter(2));
  EXPECT_FALSE(root->MainCam->IsEnabled() || hud->IsAllPopupClosed());

  root->IsOnTutorial = true;
  EXPECT_FALSE(darkAfter(1));
  root->IsOnTutorial = false;
  root->SceneLoadManager->ActiveScene = "WorldBoss";
  EXPECT_FALSE(darkAfter(200));
  DeviceSettings::PowerSave.Delete();
}

TEST_F(HudAutomation, TheDarkScreenIsDrawnOnlyWhenItsClockGoesOn) {
  const auto window = Window::Open("Test", {90, 160});
  ASSERT_TRUE(window);
  RunningGame::SetDeviceTime(12, 5);
  hud->ActivatePowerSaveMode();
  Wait(1);
  const int before = window->Pictures();
  Wait(5);
  EXPECT_NEAR(window->Pictures(), before + 5, 1);
  Screen::SetSize(ReferenceSize);
}

TEST_F(HudAutomation, TheDarkScreenTellsTheTimeAndIsLeftAtTheEndOfItsSlider) {
  UISavingMode& screen = *hud->UISavingMode;
  RunningGame::SetDeviceTime(12, 5);
  // On the way to the first section.
  StageManager::Instance()->CurrentSectionIndex = -1;
  hud->ActivatePowerSaveMode();
  EXPECT_EQ(screen.StageText->Text(), "STAGE 1");
  overlay->UpdateStageSection(3);
  EXPECT_EQ(screen.TimeText->Text() + " " + screen.StageText->Text(), "PM 12:05 STAGE 3");
  EXPECT_TRUE(screen.FightsOn->IsShown());
  const std::string power = screen.CombatPower->Text();
  hud->UpdateExp(hud->GetMaxExp());
  EXPECT_NE(screen.CombatPower->Text(), power);
  EXPECT_EQ(screen.CombatPower->Text(), hud->CombatPower->Text());
  Time::SetDeviceSeconds(Time::DeviceSeconds() + 3725);
  Step();
  EXPECT_EQ(screen.SavingModeTime->Text(), "01 : 02 : 05");
  for (const auto& [zone, time] : {std::pair("KST-9", "PM 12:00"), {"PST8", "PM 07:00"}}) {
    setenv("TZ", zone, true);
    Time::SetDeviceSeconds(RunningGame::StartTime);
    Wait(1);
    EXPECT_EQ(screen.TimeText->Text(), time) << "after a flight";
  }
  unsetenv("TZ");

  Tap(screen.Slider);
  EXPECT_GT(screen.Slider->Value(), 0.3f);
  Wait(0.35f);
  EXPECT_TRUE(screen.Slider->Value() == 0 && hud->IsSaveMode);
  screen.Slider->SetValue(0.99f);
  EXPECT_TRUE(root->MainCam->IsEnabled() && hud->IsAllPopupClosed());
  EXPECT_EQ(hud->HUDObj->Get<WidgetGroup>()->Opacity, 1);
  // In town the hero rests.
  StageManager::Instance()->object->Destroy();
  hud->ActivatePowerSaveMode();
  EXPECT_FALSE(screen.FightsOn->IsShown());
}

}  // namespace

}  // namespace kestrune
