#pragma once

#include "game/battle/units/Player.h"

namespace kestrune {

// A spinning shield on a spiral, which pushes and stuns whom it meets.
class SpiralShield : public Component {
  CONTENT(SpiralShield);

 public:
  OPTIONAL_FIELD(Ref<Template>, HitFx);
  OPTIONAL_FIELD(Ref<Template>, StunFx);
  FIELD(Ref<class Skeleton>, anim);
  FIELD(float, Degree);
  // In degrees a second.
  FIELD(float, speed, 600);

  void OnTriggerEnter(Collider& other) override;

 protected:
  void Arm(Ref<Player> executor, double damage, float startRange);
  // Moves the shield by one frame along a spiral around `feet`. The radius grows by `growth` a second.
  void Spiral(Vec3 feet, float growth);
  void End();

  Ref<Player> Executor;
  float range = 0;
  bool isFlying = false;

 private:
  double damage = 0;
};

// Spirals out from where it was thrown.
class ShieldProjectile : public SpiralShield {
  CONTENT(ShieldProjectile);

 public:
  FIELD(float, MaxLifeTime, 1.5f);

  void SetTargetPos(Ref<Player> executor, double damage);

  void OnFrame() override;
  void OnTriggerEnter(Collider& other) override;

 private:
  Vec3 initialPos;
  float lifeTime = 0;
};

// Spirals out around its moving thrower, and back in.
class BoomerangShieldProjectile : public SpiralShield {
  CONTENT(BoomerangShieldProjectile);

 public:
  void SetTargetPos(Ref<Player> executor, double damage, float addrange);

  void OnFrame() override;

 private:
  bool reverse = false;
};

}  // namespace kestrune
