#pragma once

#include "game/battle/units/Player.h"

namespace kestrune {

// A soul that circles its executor. It is made from its template, and destroyed at its end or its executor's.
class RotatingProjectile : public Component {
  CONTENT(RotatingProjectile);

 public:
  // In degrees a second.
  FIELD(float, Speed, 120);
  OPTIONAL_FIELD(Ref<Template>, hitEffect);
  FIELD(Ref<Object>, AnimObj);
  OPTIONAL_FIELD(Ref<class Trail>, trailRenderer);
  FIELD(float, MaxLifeTime, 10);

  void SetRotateExecutor(Ref<Player> executor, double damage, float startDegree);

  void OnFrame() override;
  void OnTriggerEnter(Collider& other) override;

 private:
  Ref<Player> Executor;
  double damage = 0;
  float degree = 0;
};

}  // namespace kestrune
