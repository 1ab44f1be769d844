#include <algorithm>

#include "engine/base/Tasks.h"
#include "engine/device/Device.h"
#include "engine/draw/Camera.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/ui/ContentUI.h"

// What the root does to the whole picture and to the pace of the game.

namespace kestrune {

void Root::SetTimeScale(float timeScale) {
  Time::SetScale(timeScale);
}

void Root::CleanAtlases() {
  if (ClearAtlasCache) CleanAtlasCache();
}

// Costumes are drawn straight from the atlases, so there are no packed copies to throw away.
void Root::CleanAtlasCache() {
  Tasks::Run(Device::ReleaseUnusedMemory);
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
