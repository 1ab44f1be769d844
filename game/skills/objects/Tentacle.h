#pragma once

#include "game/skills/kit/Guards.h"

namespace kestrune {

// An arm of the kraken that rises from the ground and lashes at who comes near. Set its life time, then call Init.
class Tentacle : public Component {
  CONTENT(Tentacle);

 public:
  OPTIONAL_FIELD(Ref<Template>, HitFx);
  // The pause between two lashes.
  FIELD(float, WaitForAttack, 2.5f);

  void Init(Ref<Player> executor, double damage);
  void SetLifeTime(float time) { maxLifeTime = time; }
  // It sinks back and returns to the pool.
  void Destroy();
  void Attack(Player& target);
  void LookAtTargetPos(Vec3 position);

  void OnCreate() override;
  void OnFrame() override;
  void OnTriggerEnter(Collider& other) override;

 private:
  void Lash(const SameUnit& target);

  Ref<class Skeleton> skeletonAnim;
  Ref<Player> Executor;
  double damage = 0;
  float attackDelay = 0, maxLifeTime = 0;
  bool destroy = false;
};

}  // namespace kestrune
