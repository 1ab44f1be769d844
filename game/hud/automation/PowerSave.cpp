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

using DeviceSettings::DefaultPowerSave;

constexpr float IdleSeconds[] = {180, 300, 600, 1800};

// The player's choice: a place in IdleSeconds, counted from 1, or 0 for no power saving.
int Choice() {
  const int choice = DeviceSettings::PowerSave.Get(DefaultPowerSave);
  return choice >= 1 && choice <= std::ssize(IdleSeconds) ? choice : 0;
}

}  // namespace

bool HUD::IsUnattended() const {
  const int choice = Choice();
  return IsSaveMode || powerSaveTime >= IdleSeconds[(choice ? choice : DefaultPowerSave) - 1];
}

Routine HUD::UntilUnattended() {
  powerSaveTime = 0;
  co_await Until{[this] { return IsUnattended(); }};
}

void HUD::CheckPowerSaveMode() {
  const Root& root = *Root::Instance();
  // A guide that begins restarts the idle time, because it withdraws when that has passed.
  const bool guideBegins = !std::exchange(wasOnTutorial, root.IsOnTutorial) && root.IsOnTutorial;
  if (!Touches::New().empty() || guideBegins) powerSaveTime = 0;
  if (const std::string& scene = root.SceneLoadManager->ActiveScene; scene != "Stage" && scene != "Village") return;
  if (IsSaveMode) {
    if (root.IsOnTutorial) UISavingMode->Leave();
    return;
  }

  // Real time counts as well, because some guides stop game time.
  powerSaveTime += std::max(Time::Delta(), Time::RealDelta());
  if (!IsUnattended()) return;
  if (root.IsOnTutorial) WithdrawGuide();
  if (Choice() == 0) return;
  powerSaveTime = 0;
  ActivatePowerSaveMode();
}

void HUD::ActivatePowerSaveMode() {
  UISavingMode->object->Show();
  UISavingMode->Initialize();
}

}  // namespace kestrune
