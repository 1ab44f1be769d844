#pragma once

#include "game/battle/units/Projectile.h"

namespace kestrune {

// Drifts sideways, pulls the other side in and grinds it, and ends in a blast of double damage.
class BlackholeProjectile : public Projectile {
  CONTENT(BlackholeProjectile);

 public:
  FIELD(Ref<class Skeleton>, Anim);
  FIELD(float, Radius, 6);
  FIELD(float, DamageTick, 0.2f);
  FIELD(float, PullPower, 2);

  void SetDir(Ref<Player> executor, double damage, Vec3 targetPos, float addAngle) override;
  void OnTriggerEnter(Collider&) override {}

 protected:
  void Fly() override;

 private:
  void Blast();

  float dmgTickTime = 0, lifeTime = 0;
};

}  // namespace kestrune
