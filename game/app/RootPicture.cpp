#include <algorithm>

#include "engine/draw/Camera.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/ui/ContentUI.h"

// What the root does to the whole picture and to the pace of the game.

namespace kestrune {

void Root::SetTimeScale(float timeScale) {
  Time::SetScale(timeScale);
}

void Root::DowngradeVolumeColor() {
  if (HUD->ContentUI->object->IsShown()) return;
  StopRoutine(volumeRoutine);
  volumeRoutine = StartRoutine(SaturationRoutine());
}

Routine Root::SaturationRoutine() {
  constexpr float Seconds = 5, PerSecond = 10;
  for (float elapsed = 0; MainCam->Saturation > 0 && elapsed < Seconds; elapsed += Time::Delta()) {
    MainCam->Saturation -= MainCam->Saturation * std::clamp(Time::Delta() * PerSecond, 0.0f, 1.0f);
    co_await NextFrame{};
  }
}

void Root::ResetVolumeColor() {
  StopRoutine(volumeRoutine);
  MainCam->Saturation = 1;
}

}  // namespace kestrune
