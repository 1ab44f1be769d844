#pragma once

#include "engine/draw/VirtualCamera.h"

namespace kestrune {

// Steers the main follow camera, which sits on the same object. Zooms and shakes keep to real time, so slow motion,
// pauses and a faster arena don't change them.
class CamController : public Component {
  CONTENT(CamController);

 public:
  float GetOriginOrthoSize() const { return originOrthoSize; }

  void SetFollowTarget(Ref<Object> target);
  void SetFollowTarget(Ref<class Player> player);
  // Follows the target from the next frame on. After `time` seconds of game time this camera leads the view again.
  void SetFollowTargetNextFrame(Ref<Object> target, float time);
  void SetFollowTargetNextFrame(Ref<Player> player, float time);

  // The highest priority leads the view; callers pass 0 to hand it to an event camera.
  void SetPriority(int priority) { Camera().Priority = priority; }
  void ResetPriority() { Camera().Priority = originPriority; }
  bool IsOriginPriority() const { return Camera().Priority == originPriority; }

  // Both set the size that zoom-outs return to.
  void SetDefaultOrthoSize();
  void SetOrthoSize(float orthoSize);
  // The arena's camera button: 1 is the whole view, 2 and 3 are closer.
  void SetOrthoMod(int mod);

  void ZoomOut();
  void ZoomOut(Ref<VirtualCamera> camera);
  void ZoomIn(float ratio);
  void ZoomIn(Ref<VirtualCamera> camera, float ratio);
  // Shows a wider view and keeps it: the ordinary zooms do nothing until it ends.
  void ZoomOutFarther(float ratio);
  void EndFarZoom();
  void ZoomOutAfterTime(float time);
  void ZoomToOriginSize();

  void SetDeadZone(float x, float y);
  // Each place sets its bounds, and how far beside the followed object the view is centred.
  void SetConfiner(Ref<class Collider> col, Vec2 offset = {});

  // One shake at a time; others are dropped.
  void ShakeCamera(float intensity, float time);
  void ShakeCamera(Ref<VirtualCamera> machine, float intensity, float time);

  void OnCreate() override;

 private:
  VirtualCamera& Camera() const { return *virtualCamera; }
  void CancelZoomOutAfterTime();
  Routine FollowNextFrame(Ref<Object> target, float time);
  Routine ZoomOutLater(float time);
  Routine Shake(Ref<VirtualCamera> machine, float intensity, float time);

  Ref<VirtualCamera> virtualCamera;
  int originPriority = 0;
  float orthoSize = 0, originOrthoSize = 0;
  bool isShake = false, isFarZoomOut = false;
  RoutineHandle zoomOutAftertimeRoutine;
};

}  // namespace kestrune
