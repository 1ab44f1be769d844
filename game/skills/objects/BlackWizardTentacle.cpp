/*
 * Runs a pooled shooter that stays in its place. Three flags steer OnFrame: startAttack lets it
 * begin, attackAnim holds it during a shot, and dissapear ends it while the last animation plays.
 * OnFrame finds a target and starts the shot; an event of the attack animation fires the
 * projectile, and its completion lets OnFrame go on. Touch damage runs apart from this, through
 * the trigger.
 */
#include "game/skills/objects/BlackWizardTentacle.h"

#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Projectile.h"
#include "game/battle/units/ai/Targeting.h"
#include "game/modes/worldboss/WorldBoss.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Flight.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

REGISTER(BlackWizardTentacle);

void BlackWizardTentacle::Initialize(Ref<Player> executor, double newDamage) {
  Executor = executor;
  // The pooled tentacle's last target may be on the executor's own side, in the arena.
  Target = nullptr;
  damage = newDamage;
  lifeTime = 0;
  // A tentacle that ran out of time goes back to the pool with dissapear still set, which would
  // keep OnFrame from working in its next use.
  dissapear = attackAnim = startAttack = false;
}

void BlackWizardTentacle::StartAttack() {
  Anim->Set("on").OnComplete(this, [this] { startAttack = true; });
}

void BlackWizardTentacle::OnFrame() {
  if (!Executor || !startAttack || dissapear || attackAnim) return;
  if (Executor->IsDead()) return ReturnToPool(object);
  lifeTime += Time::Delta();
  if (lifeTime >= MaxLifeTime) {
    // Set at once, or the next frame would start "off" again and it would never finish.
    dissapear = true;
    return ReturnAfter(object, Anim->Set("off"));
  }
  if (!Target || Target->IsDead() || Target->Invincible) {
    Target = FindTarget();
    // The test keeps the loop from starting afresh in each frame without a target.
    if (Anim->Current() != "idle") Anim->Set("idle", true);
    return;
  }
  LookAtTargetPos(PositionOf(*Target));
  interval += Time::Delta();
  // Counts aimed frames only. With 0.1 s and frames of 0.04 s, the sum goes 0.04, 0.08, 0.12, and
  // the third frame shoots.
  if (interval > BulletInverval) StartShot();
}

void BlackWizardTentacle::StartShot() {
  attackAnim = true;
  interval = 0;
  Anim->Set("attack").OnEvent(this, [this] { SpawnProjectile(); }).OnComplete(this, [this] { attackAnim = false; });
  Anim->Queue("idle", true);
}

Ref<Player> BlackWizardTentacle::FindTarget() const {
  const StageManager* stage = StageManager::Instance();
  const bool onMap = stage && stage->SelectedMap;
  // One of the two sources must exist, because the loop below takes the world boss's list whenever
  // there is no map.
  if (!onMap && !WorldBoss::Instance()) return {};
  Ref<Player> nearest;
  float least = std::numeric_limits<float>::max();
  for (const Ref<Player>& unit : onMap ? ai::Opponents(*Executor, true) : WorldBoss::Instance()->EnemyList) {
    // Without a caster the OwnSide part of Unhurtable has no effect; the list alone decides who is
    // an opponent.
    if (!unit || IsSkipped(*unit, nullptr, Skip::Unhurtable)) continue;
    const float distance = Distance(object->WorldPosition(), PositionOf(*unit));
    if (distance >= least) continue;
    least = distance;
    nearest = unit;
  }
  return nearest;
}

void BlackWizardTentacle::LookAtTargetPos(Vec3 position) {
  MirrorToward(*object, position);
}

void BlackWizardTentacle::SpawnProjectile() {
  // The event comes some time after OnFrame tested the target, so it is tested again.
  if (!Target) return;
  Projectile& shot = *Spawn<Projectile>(Bullet, object->WorldPosition());
  shot.SetKnockbackPower(0.1f, 3);
  shot.SetDir(Executor, damage, PositionOf(*Target), 0);
}

void BlackWizardTentacle::OnTriggerEnter(Collider& other) {
  Player* unit = TouchedUnit(other, Executor, Skip::Untouchable);
  if (!unit) return;
  PushAway(*unit, object->WorldPosition(), 0.6f, 3);
  Hit(*unit, damage, Executor);
  ShowHit(HitEffect, *unit);
}

}  // namespace kestrune
