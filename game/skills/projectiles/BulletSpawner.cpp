/*
 * Fires volleys from a unit on behalf of a boss. OnFrame turns the unit to the boss's target and
 * runs a timer that starts pattern 0; the other patterns start when SetPattern is called with
 * their index. Fire wraps a volley in the attack animation, and the volleys create their bullets
 * through Shoot.
 */
#include "game/skills/projectiles/BulletSpawner.h"

#include "engine/base/Random.h"
#include "engine/tween/Tween.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/projectiles/DragonReaperProjectile.h"

namespace kestrune {

REGISTER(BulletSpawner);

void BulletSpawner::SetExecutor(Ref<Player> boss) {
  executor = boss;
  // With an interval of 5 the timer starts between 3 and 4, so the first shot comes after 1 to 2
  // s.
  patternTime = PatternInterval - Random::Between(1.0f, 2.0f);
}

void BulletSpawner::OnFrame() {
  // The timer stands still too while the unit is dead, frozen or stunned.
  if (!executor || player->IsDead() || player->IsFreeze || player->IsStun()) return;
  const Player* target = TargetOf(*executor);
  if (!target) return;
  player->LookAtTargetPos(PositionOf(*target));
  patternTime += Time::Delta();
  if (patternTime <= PatternInterval) return;
  SetPattern(0);
  // The next wait is 3 to 7 s at an interval of 5, which keeps the mean.
  patternTime = Random::Between(-2.0f, 2.0f);
}

void BulletSpawner::SetPattern(int idx) {
  if (idx == 0) StartRoutine(Fire(&BulletSpawner::DoBulletPattern1, 1));
  if (idx == 1) StartRoutine(Fire(&BulletSpawner::DoBulletPattern2, 1));
  if (idx == 2) StartRoutine(Fire(&BulletSpawner::DoBulletPattern3, 0));
}

Routine BulletSpawner::Fire(void (BulletSpawner::*volley)(Vec3), float seconds) {
  player->OnAnimSequence = true;
  Play(*player, "attack", true);
  if (const Player* target = executor ? TargetOf(*executor) : nullptr) {
    (this->*volley)(PositionOf(*target));
    if (seconds > 0) co_await Seconds{seconds};
  }
  player->OnAnimSequence = false;
  Play(*player, "idle", true);
}

DragonReaperProjectile& BulletSpawner::Shoot(Vec3 from, Vec3 aim, float lifeTime, float addAngle) {
  DragonReaperProjectile& bullet = *Spawn<DragonReaperProjectile>(BulletObj, from);
  bullet.maxLifeTime = lifeTime;
  // The bullet ends at its first hit, unless the caller sets this back.
  bullet.activeOnCollision = false;
  bullet.SetDir(executor, RollAttack(*executor), aim, addAngle);
  return bullet;
}

void BulletSpawner::DoBulletPattern1(Vec3 aim) {
  Shoot(PositionOf(*player), aim, 3);
}

void BulletSpawner::DoBulletPattern2(Vec3 aim) {
  DragonReaperProjectile& big = Shoot(PositionOf(*player), aim, 1.5f, float(Random::Range(-20, 20)));
  // It passes through units, so that a hit doesn't set off the burst early.
  big.activeOnCollision = true;
  big.object->SetLocalScale(1.5f);
  big.onRestoreAction = Action(this, [this, bullet = big.object] {
    const Vec3 center = bullet->WorldPosition();
    // Eight bullets, 45 degrees apart. They get no restore action, so the burst doesn't repeat.
    for (int angle = 0; executor && angle < 360; angle += 45) Shoot(center, center + AtAngle(float(angle)), 3);
  });
}

void BulletSpawner::DoBulletPattern3(Vec3 aim) {
  const Vec3 origin = PositionOf(*player), way = Direction(origin + Vec3(0, 0.5f), aim);
  for (int k = 0; k < 7; ++k) {
    DragonReaperProjectile& bullet = Shoot(origin, origin + way, 5.5f);
    // At speed 0 the tween alone moves the bullet into line.
    bullet.speed = 0;
    // The offsets across the line of fire run from -1.7 for k = 0 through 1 for k = 3 to 3.7 for k
    // = 6.
    Tween::Move(bullet.object, origin + Vec3(way.y, -way.x) * (0.9f * float(k - 3) + 1), 1);
    // The delays run from 1 to 1.6 s, so the bullets leave one after another, once the tween is
    // done.
    bullet.SetSpeedAftertime(1 + 0.1f * float(k), 12);
  }
}

}  // namespace kestrune
