#include "game/battle/units/ai/Strikes.h"

#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "engine/skeleton/Skeleton.h"
#include "game/app/Root.h"
#include "game/app/loaders/AttackFxLoader.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/units/AttackType.h"
#include "game/battle/units/Effects.h"
#include "game/battle/units/ai/Targeting.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/CharacterResourceData.h"

namespace kestrune::ai {

namespace {

bool Explodes(const Player& unit) {
  return unit.CData->AttackType == AttackType::Explodes;
}

// Throws back friend and foe, but hurts only foes.
void BlastAround(Player& unit, const Blow& blow) {
  for (Collider& found : Physics::InCircle(unit.object->WorldPosition(), unit.AttackRange * 3)) {
    Player* victim = found.Get<Player>().Get();
    if (!victim || victim->IsDead() || victim->IsFollower || victim->Invincible || Explodes(*victim)) continue;
    if (!victim->IgnoreKnockback) blow.Push(*victim, unit);
    if (victim->IsEnemy != unit.IsEnemy) Hit(*victim, unit);
  }
}

void StrikeTarget(Player& unit, const Blow& blow) {
  const Ref<Player> target = unit.Target;
  if (blow.pushes) {
    if (Explodes(unit))
      BlastAround(unit, blow);
    else
      blow.Push(*target, unit);
  }
  if (target) Hit(*target, unit);
}

void Explode(Player& unit) {
  constexpr float LongestFx = 3;
  if (const Ref<Template> fx = AttackFxOf(unit))
    PoolManager::Instance()->RestoreAfterTime(ShowEffect(fx, unit.object->WorldPosition()), LongestFx);
  unit.OnSuicideAttack();
}

}  // namespace

double RollDamage(const Player& unit) {
  return Random::Between(unit.MinAtkPower, unit.MaxAtkPower);
}

void Hit(Player& victim, Player& unit, bool playSfx) {
  victim.AddDamage(RollDamage(unit), unit.CRI, &unit, playSfx, false);
}

void Blow::Push(Player& victim, const Player& unit) const {
  victim.AddKnockBack(unit.PushDirection(unit.object->WorldPosition(), victim), pushTime, pushPower);
}

void Blow::Strike(Player& victim, Player& unit, bool playSfx) const {
  if (pushes) Push(victim, unit);
  if (stuns) victim.AddStun(stunTime, 100);
  if (hitFx) HangEffect(hitFx, victim.object, {0, 0.5f});
  Hit(victim, unit, playSfx);
}

void Blow::StrikeAround(Player& unit, bool playSfx, Player* reached) const {
  int struck = 0;
  for (Collider& found : Physics::InCircle(unit.object->WorldPosition(), unit.AttackRange * reach)) {
    Player* victim = found.Get<Player>().Get();
    if (!victim || !unit.CanStrike(*victim)) continue;
    if (victim == reached) reached = nullptr;
    Strike(*victim, unit, playSfx);
    if (++struck == mostVictims.value_or(unit.MaxAttack)) return;
  }
  if (reached && unit.CanStrike(*reached)) Strike(*reached, unit, playSfx);
}

void Blow::Land(Player& unit, bool onAllAround) const {
  if (onAllAround)
    StrikeAround(unit);
  else if (IsWithin(unit, unit.Target->object->WorldPosition(), unit.AttackRange))
    StrikeTarget(unit, *this);
  if (Explodes(unit)) Explode(unit);
}

Projectile& TakeShot(const Player& unit, Vec3 position) {
  if (!unit.RData) throw std::runtime_error("a unit without a resource row has nothing to shoot");
  const Ref<Template> shot = Root::Instance()->AttackFxLoader->GetProjectile(unit.RData->ProjectileID);
  const Ref<Projectile> taken = PoolManager::Instance()->GetObject<Projectile>(shot, BattleObject());
  taken->object->SetWorldPosition(position);
  return *taken;
}

void ShootFourWays(Player& unit) {
  const Vec3 place = unit.object->WorldPosition();
  for (const Vec3 direction : {Vec3(-1, 0), Vec3(1, 0), Vec3(0, -1), Vec3(0, 1)})
    TakeShot(unit, place + direction * 0.5f).SetDir(&unit, RollDamage(unit), place + direction, 0);
}

void RestAfter(PlayedAnimation swing, Player& unit) {
  if (Explodes(unit)) return;
  swing.OnEnd(&unit, [&unit] { EndAttackFx(unit); });
  swing.OnComplete(&unit, [&unit] {
    EndAttackFx(unit);
    if (unit.IsDead() || unit.ActionState == ActionState::Skill) return;
    unit.SkeletonAnim()->Set("idle", true);
    unit.ActionState = ActionState::Idle;
  });
}

Ref<Template> AttackFxOf(const Player& unit) {
  return unit.RData ? Root::Instance()->AttackFxLoader->GetAttackFx(unit.RData->AttackFxID) : nullptr;
}

void ShowAttackFx(Player& unit, Ref<Template> fx) {
  if (fx) unit.AttackEffect = HangEffect(fx, unit.object);
}

void EndAttackFx(Player& unit) {
  // The effect may have gone back to the pool with its unit, and hang on another one by now.
  const Ref<Object> effect = std::exchange(unit.AttackEffect, nullptr);
  if (effect && effect->Parent() == unit.object) PoolManager::Instance()->Restore(effect);
}

}  // namespace kestrune::ai
