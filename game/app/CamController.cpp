#include "game/app/CamController.h"

#include <algorithm>

#include "engine/draw/Screen.h"
#include "engine/physics/Collider.h"
#include "engine/tween/Tween.h"
#include "game/app/Root.h"
#include "game/app/places/SceneLoadManager.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"

namespace kestrune {

REGISTER(CamController);

namespace {

constexpr float ZoomSeconds = 0.3f, FarZoomSeconds = 0.5f;

bool IsArena() {
  const StageManager* stage = StageManager::Instance();
  return stage && stage->IsPVP;
}

// The arena's camera does not follow the hero. On a tall phone its view grows in height instead of getting narrower, so
// that the hero cannot leave it at the sides.
float RoomForTheRing() {
  const Vec2 screen = Screen::Size();
  return IsArena() ? std::max(screen.y / screen.x * ReferenceSize.x / ReferenceSize.y, 1.0f) : 1;
}

void Zoom(Ref<VirtualCamera> camera, float size, float seconds) {
  Tween::Size(camera, size, seconds).RealTime();
}

}  // namespace

void CamController::OnCreate() {
  virtualCamera = Get<VirtualCamera>();
  orthoSize = originOrthoSize = Camera().Size * 1.2f;
  originPriority = Camera().Priority;
}

void CamController::SetFollowTarget(Ref<Object> target) {
  isFarZoomOut = false;
  Camera().Follow = target;
}
void CamController::SetFollowTarget(Ref<Player> player) {
  SetFollowTarget(Ref<Object>(player->object));
}

void CamController::SetFollowTargetNextFrame(Ref<Object> target, float time) {
  isFarZoomOut = false;
  StartRoutine(FollowNextFrame(target, time));
}
void CamController::SetFollowTargetNextFrame(Ref<Player> player, float time) {
  SetFollowTargetNextFrame(Ref<Object>(player->object), time);
}
Routine CamController::FollowNextFrame(Ref<Object> target, float time) {
  co_await NextFrame{};
  Camera().Follow = target;
  co_await Seconds{time};
  ResetPriority();
}

void CamController::SetDefaultOrthoSize() {
  CancelZoomOutAfterTime();
  isFarZoomOut = false;
  SetOrthoSize(originOrthoSize);
}

void CamController::SetOrthoSize(float newSize) {
  orthoSize = newSize;
  ZoomOut();
}

void CamController::SetOrthoMod(int mod) {
  CancelZoomOutAfterTime();
  isFarZoomOut = false;
  constexpr float Shares[] = {1, 0.9f, 0.8f};
  if (mod >= 1 && mod <= 3) SetOrthoSize(originOrthoSize * Shares[mod - 1]);
}

void CamController::ZoomOut() {
  if (!isFarZoomOut) ZoomOut(virtualCamera);
}
void CamController::ZoomOut(Ref<VirtualCamera> camera) {
  Zoom(camera, orthoSize * RoomForTheRing(), ZoomSeconds);
}

void CamController::ZoomIn(float ratio) {
  if (isFarZoomOut || IsArena() || Root::Instance()->SceneLoadManager->ActiveScene == "WorldBoss") return;
  ZoomIn(virtualCamera, ratio);
}
void CamController::ZoomIn(Ref<VirtualCamera> camera, float ratio) {
  Zoom(camera, orthoSize * ratio, ZoomSeconds);
}

void CamController::ZoomOutFarther(float ratio) {
  if (IsArena()) return;
  isFarZoomOut = true;
  Zoom(virtualCamera, orthoSize * ratio, FarZoomSeconds);
}

void CamController::ZoomOutAfterTime(float time) {
  CancelZoomOutAfterTime();
  zoomOutAftertimeRoutine = StartRoutine(ZoomOutLater(time));
}
Routine CamController::ZoomOutLater(float time) {
  co_await Seconds{time};
  EndFarZoom();
}

void CamController::EndFarZoom() {
  isFarZoomOut = false;
  ZoomOut();
}
void CamController::CancelZoomOutAfterTime() {
  StopRoutine(zoomOutAftertimeRoutine);
}

void CamController::ZoomToOriginSize() {
  isFarZoomOut = false;
  // A zoom that is still running would overwrite the size.
  Tween::KillOn(virtualCamera);
  Camera().Size = originOrthoSize;
}

void CamController::SetDeadZone(float x, float y) {
  Camera().DeadZone = IsArena() ? Vec2() : Vec2{x, y};
}

void CamController::SetConfiner(Ref<Collider> col, Vec2 offset) {
  Camera().Confiner = col;
  Camera().Offset = offset;
}

void CamController::ShakeCamera(float intensity, float time) {
  ShakeCamera(virtualCamera, intensity, time);
}
void CamController::ShakeCamera(Ref<VirtualCamera> machine, float intensity, float time) {
  if (!isShake) StartRoutine(Shake(machine, intensity, time));
}
Routine CamController::Shake(Ref<VirtualCamera> machine, float intensity, float time) {
  isShake = true;
  machine->Noise = intensity;
  co_await RealSeconds{time};
  isShake = false;
  // An event camera may have gone with its scene.
  if (machine) machine->Noise = 0;
}

}  // namespace kestrune
