#pragma once

#include "game/battle/units/Player.h"

namespace kestrune {

// A double of the wizard at the edge of the section: it warns, fires a laser across the whole width, and vanishes.
class OrcWizardClone : public Component {
  CONTENT(OrcWizardClone);

 public:
  FIELD(Ref<Template>, LaserFx);
  OPTIONAL_FIELD(Ref<Template>, HitFx);
  // A bar of length 1, which is stretched from border to border.
  FIELD(Ref<Object>, AreaFx);
  FIELD(Ref<class Skeleton>, SkeletonAnim);

  void DoLaser(Ref<Player> executor, double damage, float waitTime);
  void LookAtTargetPos(Vec3 targetPos);

 private:
  Routine LaserRoutine(Ref<Player> executor, double damage, float waitTime);
};

}  // namespace kestrune
