#pragma once

#include "game/battle/units/Projectile.h"

namespace kestrune {

// Bounces off the edges of the screen, then flies back to its thrower. It hurts each unit that it enters.
class ReflectBoomerangProjectile : public Projectile {
  CONTENT(ReflectBoomerangProjectile);

 public:
  // How near to an edge of the screen it bounces, as a share of the screen.
  FIELD(float, edgeThreshold, 0.05f);
  FIELD(int, MaxReflectCount, 5);
  FIELD(Ref<class Skeleton>, Animation);
  int ReflectCount = 0;

  using Projectile::SetDir;
  void SetDir(Ref<Player> executor, Vec3 dir, double damage);

  void OnTriggerEnter(Collider& other) override;

 protected:
  void Fly() override;

 private:
  void MoveToPlayer();
  void MoveObject();
  // False when it is not leaving the screen.
  bool ReflectDirection();

  Vec3 moveDirection;
  bool fadeOut = false, moveToPlayer = false;
};

}  // namespace kestrune
