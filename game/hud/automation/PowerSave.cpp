#include "engine/ui/Touches.h"
#include "game/app/Root.h"
#include "game/app/device/DeviceSettings.h"
#include "game/app/places/SceneLoadManager.h"
#include "game/hud/HUD.h"
#include "game/hud/automation/UISavingMode.h"

namespace kestrune {

namespace {

// By the player's choice, from 1 on.
constexpr float IdleSeconds[] = {180, 300, 600, 1800};
constexpr int DefaultChoice = 2;

}  // namespace

void HUD::CheckPowerSaveMode() {
  if (!Touches::New().empty()) powerSaveTime = 0;
  const Root& root = *Root::Instance();
  if (const std::string& scene = root.SceneLoadManager->ActiveScene; scene != "Stage" && scene != "Village") return;
  if (root.IsOnTutorial) {
    if (!UISavingMode->object->IsShown()) return;
    UISavingMode->Leave();
    powerSaveTime = 0;
    return;
  }
  if (IsSaveMode) return;

  const int choice = DeviceSettings::PowerSave.Get(DefaultChoice);
  if (choice == 0) return;
  powerSaveTime += Time::Delta();
  if (choice < 1 || choice > std::ssize(IdleSeconds) || powerSaveTime < IdleSeconds[choice - 1]) return;
  powerSaveTime = 0;
  ActivatePowerSaveMode();
}

void HUD::ActivatePowerSaveMode() {
  UISavingMode->object->Show();
  UISavingMode->Initialize();
}

}  // namespace kestrune
