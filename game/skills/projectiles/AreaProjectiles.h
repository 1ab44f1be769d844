#pragma once

#include "game/battle/units/Projectile.h"

namespace kestrune {

// Hurts nobody on its way to a point, and leaves an area effect there.
class AreaProjectile : public Projectile {
  CONTENT(AreaProjectile);

 public:
  FIELD(Ref<Template>, AOE);

  void OnTriggerEnter(Collider&) override {}

 protected:
  void AimAt(Vec3 point, Ref<Player> thrower);
  // Straight to the point.
  void Fly() override;
  // The share of the executor's attack that each tick of the area deals.
  virtual double DamageShare() const { return 1; }
  void Land();

  Ref<Player> executor;
  Vec3 targetPos;
};

// Lands where the target stood at the throw.
class MimicProjectile : public AreaProjectile {
  CONTENT(MimicProjectile);

 public:
  void SetTarget(Ref<Player> target, double damage, Ref<Player> thrower) override;
};

class SpiderWebProjectile : public AreaProjectile {
  CONTENT(SpiderWebProjectile);

 public:
  using AreaProjectile::SetTarget;
  void SetTarget(Vec3 point, Ref<Player> thrower) { AimAt(point, thrower); }

 protected:
  double DamageShare() const override { return 0.5; }
};

// A mug that flies in an arc.
class GuildPubBossProjectile : public AreaProjectile {
  CONTENT(GuildPubBossProjectile);

 public:
  using AreaProjectile::SetTarget;
  void SetTarget(Vec3 point, Ref<Player> thrower);

 protected:
  void Fly() override {}

 private:
  Routine Flight();
};

}  // namespace kestrune
