#include "game/battle/stage/CutIn.h"

#include <algorithm>

#include "engine/skeleton/Skeleton.h"
#include "game/app/CamController.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/battle/units/VirtualJoyStick.h"

namespace kestrune {

namespace {

std::vector<const CutIn*> timeHolders;
int cameraHolders = 0;
// The time scale to return to, and the one that the cut-ins set last.
float battleSpeed = 1;
std::optional<float> appliedScale;

}  // namespace

CutIn::~CutIn() {
  ReleaseTime();
  ReleaseCamera();
  if (borrowed && cameraHolders == 0) borrowed->Follow = formerTarget;
  for (const Ref<Player>& unit : protectedUnits)
    if (unit) unit->Invincible = false;
  for (const Ref<Object>& prop : props)
    if (prop) prop->Destroy();
  if (const Root* root = Root::Instance(); hasJoyStick && root && root->JoyStick) root->JoyStick->Locked = false;
}

void CutIn::TakeCamera(Ref<Object> target) {
  if (target) {
    // A unit is framed by its head, with room above for what it says.
    constexpr float HeadHeight = 0.65f;
    const Ref<Player> unit = target->Get<Player>();
    VirtualCamera& camera = *StageManager::Instance()->EventCam;
    camera.Follow = target;
    camera.Offset = {0, unit ? unit->SkeletonAnim()->Area().Size().y * HeadHeight : 0};
  }
  if (!std::exchange(hasCamera, true)) ++cameraHolders;
  Root::Instance()->CamController->SetPriority(0);
}

void CutIn::BorrowCamera(Ref<Object> target) {
  borrowed = StageManager::Instance()->EventCam;
  formerTarget = borrowed->Follow;
  TakeCamera(target);
}

void CutIn::ZoomIn(float ratio) {
  Root::Instance()->CamController->ZoomIn(StageManager::Instance()->EventCam, ratio);
}

Routine CutIn::ZoomOutAndResume() {
  Root::Instance()->CamController->ZoomOut(StageManager::Instance()->EventCam);
  co_await RealSeconds{0.3f};
  ReleaseTime();
  ReleaseCamera();
}

void CutIn::ReleaseCamera() {
  if (!std::exchange(hasCamera, false) || --cameraHolders > 0) return;
  if (const Root* root = Root::Instance(); root && root->CamController) root->CamController->ResetPriority();
}

void CutIn::SetTimeScale(float newScale) {
  if (!std::exchange(scale, newScale)) timeHolders.push_back(this);
  ApplyTimeScale();
  // When a stage has just begun, the hero's camera may have regained priority meanwhile.
  if (hasCamera) TakeCamera();
}

void CutIn::KeepMoving(Ref<Skeleton> figure) {
  figure->RealTime = true;
  moving.push_back(figure);
}

void CutIn::ReleaseTime() {
  for (const Ref<Skeleton>& figure : std::exchange(moving, {}))
    if (figure) figure->RealTime = false;
  if (!std::exchange(scale, {})) return;
  std::erase(timeHolders, this);
  ApplyTimeScale();
}

void CutIn::ApplyTimeScale() {
  // A scale that somebody else has set, such as the speed button or a scene load, is the one to return to.
  if (appliedScale != Time::Scale()) battleSpeed = Time::Scale();
  appliedScale.reset();
  for (const CutIn* holder : timeHolders)
    appliedScale = std::min(*holder->scale, appliedScale.value_or(*holder->scale));
  if (Root* root = Root::Instance()) root->SetTimeScale(appliedScale.value_or(battleSpeed));
}

void CutIn::LockJoyStick() {
  hasJoyStick = Root::Instance()->JoyStick->Locked = true;
}

void CutIn::Protect(Ref<Player> unit) {
  unit->Invincible = true;
  protectedUnits.push_back(unit);
}

Ref<Object> CutIn::Own(Ref<Object> prop) {
  return props.emplace_back(prop);
}

}  // namespace kestrune
