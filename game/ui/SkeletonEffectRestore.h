#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Brings an effect back to the pool, or destroys it, when its skeleton has played an animation through.
class SkeletonEffectRestore : public Component {
  CONTENT(SkeletonEffectRestore);

 public:
  // Read once, when the object first starts.
  FIELD(bool, restoreAfterComplete, true);
  FIELD(bool, deactiveAfterTime, false);
  FIELD(float, deactiveTime, 0);
  Ref<class Skeleton> skeletonEffect;

  // The effect lingers so long after its animation, in this use only.
  void SetRestoreAfterTime(float seconds);

  void OnCreate() override;
  void OnStart() override;
  void OnHide() override;

 private:
  void Restore();
  Routine RestoreAfterTime();
  void Destroy();
};

}  // namespace kestrune
