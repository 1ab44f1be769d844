#pragma once

#include <limits>
#include <vector>

#include "game/battle/units/Projectile.h"
#include "game/skills/kit/Guards.h"

namespace kestrune {

// A homing sword that passes through its target several times, and takes the next of its list when that one has died.
class ChasingProjectile : public Projectile {
  CONTENT(ChasingProjectile);

 public:
  FIELD(int, ChasingHitCount, 3);
  OPTIONAL_FIELD(Ref<Template>, DissappearFx);

  void SetTargetList(const std::vector<Ref<Player>>& list) { targetList.assign(list.begin(), list.end()); }
  Ref<Player> FindOtherTarget() const;
  static void AddTargetMark(Ref<Player> target);

  void OnTriggerEnter(Collider& other) override;

 protected:
  void DoHomingMove() override;
  virtual Routine Chase();
  // Flies in a wide swing through the target, which is marked meanwhile, to a point behind it. Breaks off at the game
  // time `deadline`.
  Routine Pass(float baseSpeed, float accelSpeed, double deadline = std::numeric_limits<double>::infinity());

  std::vector<SameUnit> targetList;
};

}  // namespace kestrune
