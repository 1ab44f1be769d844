#pragma once

#include <cstdint>
#include <optional>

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
  // The projectile flies from feet to feet; its picture is shown this high above that line.
  OPTIONAL_FIELD(Ref<Object>, Look);
  FIELD(float, Height);

  virtual void SetTarget(Ref<Player> target, double damage, Ref<Player> executor);
  virtual void SetTargetPos(Ref<Player> target, Vec3 targetPos, double damage, Ref<Player> executor);
  virtual void SetDir(Ref<Player> executor, double damage, Vec3 targetPos, float addAngle);
  void SetHoming(Ref<Player> executor, double damage, Ref<Player> target);

  void SetKnockbackPower(float time, float power);
  void SetSpeed(float newSpeed) { speed = newSpeed; }
  void SetSpeedAftertime(float time, float newSpeed);
  void ActivateTrail(bool shouldActivate);
  void SetAim(Vec3 dirVec, float addAngle);
  virtual void Restore();
  // A point of the arc from the one place to the other.
  static Vec3 CalculateBezierPoint(float t, Vec3 start, Vec3 end, float height);

  void OnCreate() override;
  void OnHide() override;
  void OnFrame() final;
  void OnTriggerEnter(Collider& other) override;

 protected:
  // One frame of the flight. The life time runs whatever a kind of projectile does here.
  virtual void Fly();
  virtual void DoNormalMove();
  virtual void DoHomingMove();
  void DoCurveMove();

  // Aims it, and lets its life time begin unless it is lobbed.
  void Launch(Ref<Player> executor, double damage, Vec3 aim, float addAngle);
  // Straight to the side on which the position lies, seen from the executor; flipped to stay upright.
  void AimSideways(const Player& executor, Vec3 targetPos, float addAngle);
  void StartLifeTime();
  void TakeTarget(Ref<Player> target);
  // The unit that it was aimed at is still there, and its object has not become another unit.
  bool HasTarget() const;
  // It flies through its own side, followers, the invincible and enemies of other sections.
  bool CanHit(const Player& unit) const;
  // The damage of a contact, with its effect and splash.
  void Strike(Player& unit) const;
  void StartDotDamage(Player& unit) const;
  void Hurt(Player& unit, double amount) const;
  // Pushes the unit away from that place, if the projectile was told to knock back.
  void Push(Player& unit, Vec3 from) const;
  void Splash(Vec3 place) const;
  void ShowHit(Vec3 place, float scale) const;

  Ref<Player> Executor, Target;
  Vec3 dir;
  double damage = 0;
  float knockbackPower = 0, knockbackTime = 0;
  bool isKnockback = false, isHoming = false, homingReady = false;

 private:
  Routine SetSpeedAfterTimeRoutine(float time, float newSpeed);
  Routine Home();
  Routine Lob();

  Ref<class Trail> trailRenderer;
  std::uint32_t targetLife = 0;
  // When its life time is over.
  std::optional<double> endTime;
  bool isCurving = false, curveToTargetPos = false;
  Vec3 curveTargetPos;
};

}  // namespace kestrune
