#include "game/battle/units/Projectile.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/base/Random.h"
#include "engine/draw/Trail.h"
#include "engine/physics/Physics.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Effects.h"
#include "game/battle/units/Player.h"
#include "game/ui/Bezier.h"

namespace kestrune {

REGISTER(Projectile);

namespace {

constexpr float DegreesPerRadian = 180 / std::numbers::pi_v<float>;

// Anywhere in a square of 40 units around the place.
Vec3 FarAround(Vec3 place) {
  const auto angle = [] { return float(Random::Range(0, 360)) / DegreesPerRadian; };
  const float x = std::cos(angle()), y = std::sin(angle());
  return {place.x + 20 * x, place.y + 20 * y};
}

}  // namespace

void Projectile::OnCreate() {
  trailRenderer = object->GetInChildren<Trail>();
}

// However it went back to the pool, nothing of this flight goes on in the next.
void Projectile::OnHide() {
  endTime.reset();
  isKnockback = isCurving = isHoming = homingReady = false;
}

// --- Launch

void Projectile::SetTarget(Ref<Player> target, double newDamage, Ref<Player> executor) {
  if (!target) return Restore();
  TakeTarget(target);
  Launch(executor, newDamage, target->object->WorldPosition(), 0);
  if (MoveType == ProjectileType::Curved) curveToTargetPos = false;
}

void Projectile::SetTargetPos(Ref<Player> target, Vec3 targetPos, double newDamage, Ref<Player> executor) {
  if (!target) return Restore();
  TakeTarget(target);
  Launch(executor, newDamage, targetPos, 0);
  if (MoveType != ProjectileType::Curved) return;
  curveTargetPos = targetPos;
  curveToTargetPos = true;
}

void Projectile::SetDir(Ref<Player> executor, double newDamage, Vec3 targetPos, float addAngle) {
  Launch(executor, newDamage, targetPos, addAngle);
}

void Projectile::SetHoming(Ref<Player> executor, double newDamage, Ref<Player> target) {
  if (!target) return Restore();
  MoveType = ProjectileType::Homing;
  TakeTarget(target);
  Executor = executor;
  damage = newDamage;
  SetAim(target->object->WorldPosition() - object->WorldPosition(), 0);
  homingReady = true;
}

void Projectile::Launch(Ref<Player> executor, double newDamage, Vec3 aim, float addAngle) {
  Executor = executor;
  damage = newDamage;
  SetAim(aim - object->WorldPosition(), addAngle);
  StartLifeTime();
}

void Projectile::AimSideways(const Player& executor, Vec3 targetPos, float addAngle) {
  const float side = targetPos.x >= executor.object->WorldPosition().x ? 1 : -1;
  object->SetLocalScale({1, side, 1});
  SetAim({side, 0}, addAngle);
  if (Look) Look->SetWorldPosition(object->WorldPosition() + Vec3(0, Height));
}

void Projectile::StartLifeTime() {
  if (MoveType == ProjectileType::Curved) return;
  const double end = Time::Now() + maxLifeTime;
  endTime = std::min(endTime.value_or(end), end);
}

void Projectile::TakeTarget(Ref<Player> target) {
  Target = target;
  targetLife = target->SpawnNumber;
}

bool Projectile::HasTarget() const {
  return Target && Target->SpawnNumber == targetLife;
}

// --- Settings

void Projectile::SetKnockbackPower(float time, float power) {
  knockbackTime = time;
  knockbackPower = power;
  isKnockback = true;
}

void Projectile::SetSpeedAftertime(float time, float newSpeed) {
  StartRoutine(SetSpeedAfterTimeRoutine(time, newSpeed));
}

Routine Projectile::SetSpeedAfterTimeRoutine(float time, float newSpeed) {
  co_await Seconds{time};
  speed = newSpeed;
}

void Projectile::ActivateTrail(bool shouldActivate) {
  if (trailRenderer) trailRenderer->object->SetShown(shouldActivate);
}

void Projectile::SetAim(Vec3 dirVec, float addAngle) {
  dir = dirVec;
  const float turn = std::atan2(dir.y, dir.x) * DegreesPerRadian + addAngle;
  object->SetWorldTurn(turn);
  if (Look) Look->SetLocalPosition(Transform2::Make({}, -turn, {1, 1}).Direction({0, Height}));
}

void Projectile::Restore() {
  isKnockback = false;
  if (trailRenderer) trailRenderer->Clear();
  PoolManager::Instance()->Restore(object);
}

// --- Flight

void Projectile::OnFrame() {
  if (!endTime || Time::Now() < *endTime) return Fly();
  endTime.reset();
  Restore();
}

void Projectile::Fly() {
  switch (MoveType) {
    case ProjectileType::Normal: return DoNormalMove();
    case ProjectileType::Homing: return DoHomingMove();
    case ProjectileType::Curved: return DoCurveMove();
    case ProjectileType::Reflect: return;
  }
}

void Projectile::DoNormalMove() {
  object->Translate({speed * Time::Delta(), 0});
}

void Projectile::DoHomingMove() {
  if (!homingReady || isHoming) return;
  if (Target)
    StartRoutine(Home());
  else
    Restore();
}

void Projectile::DoCurveMove() {
  if (isCurving) return;
  if (Target)
    StartRoutine(Lob());
  else if (targetLife)
    Restore();
}

Routine Projectile::Home() {
  constexpr Vec3 Chest{0, 0.6f};
  constexpr float Arrived = 1.45f;
  isHoming = true;
  const Vec3 start = object->WorldPosition();
  Vec3 goal = Target->object->WorldPosition();
  const Vec3 out = FarAround(start), in = FarAround(goal + Chest);
  for (float progress = 0, haste = 0; progress < Arrived && HasTarget();) {
    if (Time::Scale() > 0) {
      haste += Time::Delta() * 0.01f;
      progress += Time::Delta() + haste;
      goal = Target->object->WorldPosition();
      const Vec3 place = Bezier::Bezier3(start, out, in, goal + Chest, progress * 0.7f);
      SetAim(place - object->WorldPosition(), 0);
      object->SetWorldPosition(place);
    }
    co_await NextFrame{};
  }
  if (HasTarget()) goal = Target->object->WorldPosition();
  ShowHit(goal, 1);
  if (HasTarget() && !Target->IsDead() && !Target->Invincible) Hurt(*Target, damage);
  PoolManager::Instance()->Restore(object);
}

Routine Projectile::Lob() {
  constexpr float Duration = 0.4f, Arc = 8;
  isCurving = true;
  const Vec3 start = object->WorldPosition();
  const Vec3 landing = curveToTargetPos ? curveTargetPos : Target->object->WorldPosition() + Random::InUnitCircle();
  for (float elapsed = 0; elapsed < Duration;) {
    elapsed += Time::Delta();
    object->SetWorldPosition(CalculateBezierPoint(elapsed / Duration, start, landing, Arc));
    co_await NextFrame{};
  }
  ShowHit(landing, 2);
  if (HasTarget() && !Target->IsDead() && !Target->Invincible) {
    Player& target = *Target;
    if ((target.object->WorldPosition() - landing).Length() <= 1) Hurt(target, damage);
    Push(target, landing);
  }
  PoolManager::Instance()->Restore(object);
}

Vec3 Projectile::CalculateBezierPoint(float t, Vec3 start, Vec3 end, float height) {
  const Vec3 top = (start + end) / 2 + Vec3(0, height);
  return Lerp(Lerp(start, top, t), Lerp(top, end, t), t);
}

// --- Hits

void Projectile::OnTriggerEnter(Collider& other) {
  if (MoveType == ProjectileType::Homing || MoveType == ProjectileType::Curved) return;
  Player* unit = other.Get<Player>().Get();
  if (!unit || !CanHit(*unit)) return;

  Strike(*unit);
  Push(*unit, Executor->object->WorldPosition());
  if (activeOnCollision) return;
  StartDotDamage(*unit);
  endTime.reset();
  Restore();
}

void Projectile::Strike(Player& unit) const {
  Hurt(unit, damage);
  if (!hitEffect) return;
  const float aside = Random::Between(-0.4f, 0.4f);
  const Vec3 place = unit.object->WorldPosition() + Vec3(aside, aside, aside);
  ShowHit(place, 1);
  if (IsSplash) Splash(place);
}

void Projectile::StartDotDamage(Player& unit) const {
  if (IsDotDamage && DotDamageFx)
    unit.AddDotDamage(damage * DotDamageRate, DotDamageCount, DotDamageTick, Executor, {}, DotDamageFx);
}

bool Projectile::CanHit(const Player& unit) const {
  if (!Executor || unit.IsFollower || unit.Invincible || unit.IsEnemy == Executor->IsEnemy) return false;
  const StageManager* stage = StageManager::Instance();
  return !unit.IsEnemy || !stage || !stage->SelectedMap || unit.PlayerSection == stage->CurrentSection();
}

void Projectile::Hurt(Player& unit, double amount) const {
  unit.AddDamage(amount, Executor ? Executor->CRI : 0, Executor, false, false);
}

void Projectile::Push(Player& unit, Vec3 from) const {
  if (isKnockback && Executor && !Executor->IsDead())
    unit.AddKnockBack(Executor->PushDirection(from, unit), knockbackTime, knockbackPower);
}

void Projectile::Splash(Vec3 place) const {
  for (Collider& found : Physics::InCircle(place, 2)) {
    Player* unit = found.Get<Player>().Get();
    if (unit && Executor->CanStrike(*unit)) Hurt(*unit, Random::Between(damage / 3, damage / 2));
  }
}

void Projectile::ShowHit(Vec3 place, float scale) const {
  if (hitEffect) ShowEffect(hitEffect, place, scale);
}

}  // namespace kestrune
