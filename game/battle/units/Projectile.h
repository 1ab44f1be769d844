#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Enum.h"

namespace kestrune {

class Player;
class Template;

ENUM(ProjectileType, Normal, Homing, Reflect, Curved);

// Something shot or thrown that hurts the other side. Whoever shoots takes one from the pool, places it and launches it
// with one of the first four calls; it keeps the other settings of its last flight.
class Projectile : public Component {
  CONTENT(Projectile);

 public:
  FIELD(ProjectileType, MoveType);
  FIELD(float, speed, 3);
  FIELD(float, maxLifeTime, 5);
  // Flies on after a hit.
  FIELD(bool, activeOnCollision);
  OPTIONAL_FIELD(Ref<Template>, hitEffect);
  // Also hurts those around the hit.
  FIELD(bool, IsSplash);
  OPTIONAL_FIELD(Ref<Template>, DotDamageFx);
  FIELD(bool, IsDotDamage);
  FIELD(float, DotDamageRate);
  FIELD(int, DotDamageCount);
  FIELD(float, DotDamageTick);

  virtual void SetTarget(Ref<Player> target, double damage, Ref<Player> executor);
  virtual void SetTargetPos(Ref<Player> target, Vec3 targetPos, double damage, Ref<Player> executor);
  virtual void SetDir(Ref<Player> executor, double damage, Vec3 targetPos, float addAngle);
  void SetHoming(Ref<Player> executor, double damage, Ref<Player> target);

  void SetKnockbackPower(float time, float power);
  void SetSpeed(float newSpeed) { speed = newSpeed; }
  void SetSpeedAftertime(float time, float newSpeed);
  void SetMaxLifeTime(float time) { maxLifeTime = time; }
  void SetActiveOnCollision(bool active) { activeOnCollision = active; }
  void ActivateTrail(bool shouldActivate);
  void SetAim(Vec3 dirVec, float addAngle);
  virtual void Restore();

 protected:
  virtual void DoNormalMove();
  virtual void DoHomingMove();
  void DoCurveMove();

  Ref<Player> Executor, Target;
  Vec3 dir;
  double damage = 0;
  float knockbackPower = 0, knockbackTime = 0;
  bool isKnockback = false;
};

}  // namespace kestrune
