#pragma once

#include <vector>

#include "game/battle/units/Player.h"

namespace kestrune {

// A herd that runs across the field from behind the hero, and knocks whoever it meets into the air.
class MammothArmy : public Component {
  CONTENT(MammothArmy);

 public:
  FIELD(std::vector<Ref<Object>>, Units);
  FIELD(Ref<Template>, HitFx);
  FIELD(float, Speed, 10);
  FIELD(float, MaxLifeTime, 3);
  // How far behind the hero it starts.
  FIELD(float, Dist);
  FIELD(float, AirbonePow, 3.2f);

  // The herd starts behind the hero whom the executor follows or, without one, behind the executor.
  void Init(Ref<Player> executor, double damage);

  void OnFrame() override;
  void OnTriggerEnter(Collider& other) override;

 private:
  Ref<Player> Executor;
  double damage = 0;
  float time = 0;
  Vec3 direction;
};

}  // namespace kestrune
