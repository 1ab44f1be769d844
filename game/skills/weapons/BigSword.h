#pragma once

#include "game/battle/units/Player.h"

namespace kestrune {

// A giant sword that sweeps around its executor, cuts and shoves what it touches, and ends with a slam.
class BigSword : public Component {
  CONTENT(BigSword);

 public:
  FIELD(Ref<class Skeleton>, Anim);
  OPTIONAL_FIELD(Ref<Template>, HitFx);
  FIELD(float, MaxLifeTime, 2);
  // In degrees a second.
  FIELD(float, Speed, 400);
  float Degree = 0;

  void SetExecutor(Ref<Player> executor, double damage, bool isRight);

  void OnFrame() override;
  void OnTriggerEnter(Collider& other) override;
  void OnTriggerStay(Collider& other) override;

 private:
  Vec3 Pivot() const;
  void Slam();

  Ref<Player> Executor;
  double damage = 0;
  float lifeTime = 0;
  bool isRightDirection = false;
};

}  // namespace kestrune
