#pragma once

#include "game/battle/units/Player.h"

namespace kestrune {

// A tentacle that shoots at the nearest opponent and strikes who touches it. Call Initialize, then StartAttack.
class BlackWizardTentacle : public Component {
  CONTENT(BlackWizardTentacle);

 public:
  OPTIONAL_FIELD(Ref<Template>, HitEffect);
  FIELD(Ref<Template>, Bullet);
  FIELD(Ref<class Skeleton>, Anim);
  // In seconds, without the time that its shots take.
  FIELD(float, MaxLifeTime, 3);
  FIELD(float, BulletInverval, 0.1f);

  void Initialize(Ref<Player> executor, double damage);
  void StartAttack();
  Ref<Player> FindTarget() const;
  void LookAtTargetPos(Vec3 position);
  void SpawnProjectile();

  void OnFrame() override;
  void OnTriggerEnter(Collider& other) override;

 private:
  void StartShot();

  Ref<Player> Executor, Target;
  double damage = 0;
  float interval = 0, lifeTime = 0;
  bool dissapear = false, attackAnim = false, startAttack = false;
};

}  // namespace kestrune
