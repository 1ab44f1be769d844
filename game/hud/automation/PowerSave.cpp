#include <algorithm>
#include <utility>

#include "engine/ui/Touches.h"
#include "game/app/Root.h"
#include "game/app/device/DeviceSettings.h"
#include "game/app/places/SceneLoadManager.h"
#include "game/battle/stage/tutorial/GuidedStep.h"
#include "game/hud/HUD.h"
#include "game/hud/automation/UISavingMode.h"

namespace kestrune {

namespace {

// By the player's choice, from 1 on.
constexpr float IdleSeconds[] = {180, 300, 600, 1800};
constexpr int DefaultChoice = 2;

int Choice() {
  return DeviceSettings::PowerSave.Get(DefaultChoice);
}

bool IsSwitchedOn() {
  return Choice() >= 1 && Choice() <= std::ssize(IdleSeconds);
}

}  // namespace

bool HUD::IsUnattended() const {
  return IsSaveMode || powerSaveTime >= IdleSeconds[(IsSwitchedOn() ? Choice() : DefaultChoice) - 1];
}

void HUD::CheckPowerSaveMode() {
  const Root& root = *Root::Instance();
  // A guide waits for the player as long as the screen does.
  const bool guideBegins = !std::exchange(wasOnTutorial, root.IsOnTutorial) && root.IsOnTutorial;
  if (!Touches::New().empty() || guideBegins) powerSaveTime = 0;
  if (const std::string& scene = root.SceneLoadManager->ActiveScene; scene != "Stage" && scene != "Village") return;
  if (IsSaveMode) {
    if (root.IsOnTutorial) UISavingMode->Leave();
    return;
  }

  // Some guides hold the game's clock.
  powerSaveTime += std::max(Time::Delta(), Time::RealDelta());
  if (!IsUnattended()) return;
  if (root.IsOnTutorial) WithdrawGuide();
  if (!IsSwitchedOn()) return;
  powerSaveTime = 0;
  ActivatePowerSaveMode();
}

void HUD::ActivatePowerSaveMode() {
  UISavingMode->object->Show();
  UISavingMode->Initialize();
}

}  // namespace kestrune
