#pragma once

#include <optional>
#include <utility>
#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

class Player;
class Skeleton;

// What a scripted moment takes from the player: the time scale, the camera, the stick, a unit's vulnerability. It is a
// local of the moment's routine and gives everything back however that routine ends. Cut-ins may overlap; the battle
// speed that was in force returns with the last of them.
class CutIn {
 public:
  CutIn() = default;
  CutIn(const CutIn&) = delete;
  CutIn& operator=(const CutIn&) = delete;
  ~CutIn();

  // --- Lets the event camera lead the view. Without a target, the camera keeps the one that it has.
  void TakeCamera(Ref<Object> target = {});
  // The same, but the camera gets its former target back at the end.
  void BorrowCamera(Ref<Object> target);
  void ZoomIn(float ratio);
  // Zooms out, waits for that in real time, and gives time and camera back.
  Routine ZoomOutAndResume();
  void ReleaseCamera();

  // --- Time.
  void SetTimeScale(float newScale);
  void Freeze() { SetTimeScale(0); }
  // The figure goes on moving until time is given back.
  void KeepMoving(Ref<Skeleton> figure);
  void ReleaseTime();

  // --- These last until the cut-in ends.
  void LockJoyStick();
  void Protect(Ref<Player> unit);
  // The object is destroyed at the end.
  Ref<Object> Own(Ref<Object> prop);

 private:
  static void ApplyTimeScale();

  std::optional<float> scale;
  bool hasCamera = false, hasJoyStick = false;
  Ref<class VirtualCamera> borrowed;
  Ref<Object> formerTarget;
  std::vector<Ref<Skeleton>> moving;
  std::vector<Ref<Player>> protectedUnits;
  std::vector<Ref<Object>> props;
};

}  // namespace kestrune
