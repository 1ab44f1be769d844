/*
 * Moves shields along a spiral and makes them push, hurt and stun the units they enter. Arm sets
 * the shared state, and each OnFrame moves the shield through Spiral until End clears isFlying and
 * lets the "end" animation play out. One kind circles a fixed point for a set time, while the
 * other follows its executor and ends when its radius is back at 0.
 */
#include "game/skills/weapons/ShieldProjectile.h"

#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

REGISTER(SpiralShield);
REGISTER(ShieldProjectile);
REGISTER(BoomerangShieldProjectile);

void SpiralShield::Arm(Ref<Player> executor, double newDamage, float startRange) {
  Executor = executor;
  damage = newDamage;
  range = startRange;
  isFlying = true;
  anim->TimeScale = 3;
  anim->Set("idle", true);
}

void SpiralShield::Spiral(Vec3 feet, float growth) {
  object->SetWorldPosition(feet + Vec3(0, 1.5f) + AtAngle(Degree) * range);
  range += Time::Delta() * growth;
  // At the default speed of 600, a full turn takes 0.6 seconds.
  Degree += Time::Delta() * speed;
}

void SpiralShield::End() {
  isFlying = false;
  anim->TimeScale = 1.8f;
  ReturnAfter(object, anim->Set("end"));
}

void SpiralShield::OnTriggerEnter(Collider& other) {
  Player* unit = TouchedUnit(other, Executor, Skip::Untouchable);
  if (!unit) return;
  PushAway(*unit, object->WorldPosition(), 0.6f, 3);
  Hit(*unit, damage, Executor);
  // The hit just before may have killed the unit, and the dead are not stunned.
  if (!unit->IsDead()) StunWithEffect(StunFx, *unit);
  ShowHit(HitFx, *unit);
}

void ShieldProjectile::SetTargetPos(Ref<Player> executor, double newDamage) {
  Arm(executor, newDamage, 0);
  initialPos = PositionOf(*executor) + FacingOf(*executor);
  lifeTime = MaxLifeTime;
}

void ShieldProjectile::OnFrame() {
  if (!Executor || !isFlying) return;
  // With the default lifetime of 1.5 seconds, the radius grows to about 6 * 1.5 = 9.
  Spiral(initialPos, 6);
  lifeTime -= Time::Delta();
  if (lifeTime <= 0) End();
}

void ShieldProjectile::OnTriggerEnter(Collider& other) {
  if (isFlying) SpiralShield::OnTriggerEnter(other);
}

void BoomerangShieldProjectile::SetTargetPos(Ref<Player> executor, double newDamage, float addrange) {
  Arm(executor, newDamage, addrange);
  reverse = false;
}

void BoomerangShieldProjectile::OnFrame() {
  if (!Executor || !isFlying) return;
  Spiral(PositionOf(*Executor), reverse ? -9 : 6);
  // Once set, reverse stays set below 8, or the shield would hover at that radius. From a start at
  // 0, the way out takes about 1.3 seconds and the way back about 0.9.
  if (range > 8) reverse = true;
  if (reverse && range <= 0) End();
}

}  // namespace kestrune
