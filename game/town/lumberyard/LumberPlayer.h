#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

class Lumberyard;

// The hero in his costume, as the stick steers him through the lumberyard. Power-ups and the boost set his reach and
// speed outright, so that whichever ends last decides.
class LumberPlayer : public Component {
  CONTENT(LumberPlayer);

 public:
  FIELD(Ref<class Skeleton>, Anim);
  FIELD(Ref<Object>, AreaFx);
  FIELD(Ref<Object>, SpeedFx);
  FIELD(float, MoveSpeed, 6);
  // His reach, in world units.
  float LumberArea = 2;

  void Initialize(Ref<Lumberyard> yard);
  void UpgradeArea();
  void UpgradeMoveSpeed();
  void SetToBoostMode();
  void OffBoostMode();
  // Loops it, unless it is playing already.
  void SetAnim(std::string_view animation);

  void OnCreate() override;
  void OnStart() override;
  void OnFrame() override;

 private:
  void SetArea(float reach, float markerScale);
  void SetSpeed(float factor);
  Routine AreaRoutine();
  Routine SpeedRoutine();

  Ref<Lumberyard> content;
  float size = 1, originMoveSpeed = 0;
  RoutineHandle upgradeAreaRoutine, moveSpeedRoutine;
};

}  // namespace kestrune
