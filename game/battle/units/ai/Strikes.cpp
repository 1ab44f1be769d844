#include "game/battle/units/ai/Strikes.h"

#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "game/app/PoolManager.h"

namespace kestrune::ai {

double RollDamage(const Player& unit) {
  return Random::Between(float(unit.MinAtkPower), float(unit.MaxAtkPower));
}

void Hit(Player& victim, Player& unit, bool playSfx) {
  victim.AddDamage(RollDamage(unit), unit.CRI, &unit, playSfx, false);
}

Vec3 PushDirection(const Player& unit, const Player& victim) {
  const Vec3 way = (victim.object->WorldPosition() - unit.object->WorldPosition()).Normalized();
  return way == Vec3() ? Vec3(unit.LooksRight() ? 1 : -1, 0) : way;
}

bool CanStrike(const Player& unit, const Player& victim) {
  return !victim.IsDead() && !victim.IsFollower && !victim.Invincible && victim.IsEnemy != unit.IsEnemy;
}

void Blow::Push(Player& victim, const Player& unit) const {
  victim.AddKnockBack(PushDirection(unit, victim), pushTime, pushPower);
}

void Blow::StrikeAround(Player& unit, bool playSfx) const {
  int struck = 0;
  for (Collider& found : Physics::InCircle(unit.object->WorldPosition(), unit.AttackRange)) {
    Player* victim = found.Get<Player>().Get();
    if (!victim || !CanStrike(unit, *victim)) continue;
    if (pushes) Push(*victim, unit);
    if (stuns) victim->AddStun(stunTime, 100);
    if (hitFx) {
      const Ref<Object> effect = PoolManager::Instance()->GetObject(hitFx, victim->object);
      effect->SetLocalPosition({0, 0.5f});
      effect->SetLocalScale(1);
    }
    Hit(*victim, unit, playSfx);
    if (++struck == unit.MaxAttack) return;
  }
}

void ShowAttackFx(Player& unit, Ref<Template> fx) {
  if (!fx) return;
  unit.AttackEffect = PoolManager::Instance()->GetObject(fx, unit.object);
  unit.AttackEffect->SetLocalPosition({});
  unit.AttackEffect->SetLocalScale(1);
}

void EndAttackFx(Player& unit) {
  if (const Ref<Object> effect = std::exchange(unit.AttackEffect, nullptr)) PoolManager::Instance()->Restore(effect);
}

}  // namespace kestrune::ai
