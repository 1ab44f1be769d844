#pragma once

#include "game/skills/kit/Guards.h"

namespace kestrune {

// A fireball that circles its wizard, then flies straight at where the target is. It burns all that it passes.
class OrcWizardChasingFire : public Component {
  CONTENT(OrcWizardChasingFire);

 public:
  FIELD(float, MoveSpeed, 10);
  // In degrees a second.
  FIELD(float, RotateSpeed, 120);
  OPTIONAL_FIELD(Ref<Template>, HitFx);
  FIELD(float, MaxLifeTime, 5);

  void SetTarget(Player& wizard, Ref<Player> victim, double damage, float startDegree);
  void ShootAfterTime(float time) { StartRoutine(ShootRoutine(time)); }
  void Shoot();
  void Deactivate();

  void OnFrame() override;
  void OnTriggerEnter(Collider& other) override;

 private:
  Routine ShootRoutine(float time);

  SameUnit executor, target;
  bool onAttack = false;
  double damage = 0;
  float degree = 0, lifeTime = 0;
  Vec3 dir;
};

}  // namespace kestrune
