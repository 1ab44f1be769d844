#include <algorithm>

#include "engine/base/Random.h"
#include "engine/skeleton/Skeleton.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Effects.h"
#include "game/battle/units/Player.h"
#include "game/battle/units/PosUpdater.h"
#include "game/battle/units/VFXManager.h"

// What is done to a unit for a time.

namespace kestrune {

namespace {

bool IsArena() {
  const StageManager* stage = StageManager::Instance();
  return stage && stage->IsPVP;
}

// The unit that has caused the damage may be gone by the time it hurts.
void Hurt(Player& victim, double damage, const Ref<Player>& instigator) {
  victim.AddDamage(damage, instigator ? instigator->CRI : 0, instigator, false, false);
}

Routine HurtOverTime(Player* victim, double damage, int ticks, float tick, Ref<Player> instigator,
                     Action completeAction, Ref<Template> dotFx) {
  for (int i = 0; i < ticks; ++i) {
    co_await Seconds{tick};
    if (dotFx) HangEffect(dotFx, victim->object, {0, 0.5f});
    Hurt(*victim, damage, instigator);
    if (victim->IsDead()) break;
  }
  completeAction.Run();
}

Routine Protect(Player* unit) {
  unit->Invincible = true;
  co_await Seconds{0.5f};
  unit->Invincible = false;
}

}  // namespace

void Player::AddDotDamage(double damage, int time, float tick, Ref<Player> instigator, Action completeAction,
                          Ref<Template> dotFx) {
  StopDotDamage();
  dotDmgRoutine = StartRoutine(HurtOverTime(this, damage, time, tick, instigator, std::move(completeAction), dotFx));
}

void Player::StopDotDamage() {
  StopRoutine(dotDmgRoutine);
}

void Player::AddStun(float stunTime, float prob) {
  if (IsTransform || IsNoneMovable() || IsBoss || IsStun() || IsDragon || (IsFollower && IsArena())) return;
  if (float(Random::Between(1, 99)) > prob) return;
  StunTime += stunTime;
  if (!IsHero) return;
  const Ref<Object> stars = ShowEffect(VFXManager::Instance()->StunFx, object->WorldPosition(), 1.5f);
  stars->Get<PosUpdater>()->SetTarget(object, {});
  PoolManager::Instance()->RestoreAfterTime(stars, stunTime);
}

void Player::AddFreeze(float freezeTime, double damage, Ref<Player> executor) {
  if (IsBoss || IsNoneMovable()) return Hurt(*this, damage, executor);
  Root::Instance()->SFXManager->PlaySFX("ColdBeam", 0.7f);
  IsFreeze = true;
  FreezeTime = freezeTime;
  FreezeDamage = damage;
  StunTime = std::max(StunTime, freezeTime);
  SetSkeletonColor(FreezeCol);
}

void Player::AddKnockBack(Vec3 dir, float time, float power) {
  if ((IsBoss && ActionState == ActionState::Skill) || IsNoneMovable() || IgnoreKnockback) return;
  AddResistanableKnockback(dir, time, power * (IsBoss ? 0.3f : 1) * (IsArena() ? 0.2f : 1));
}

void Player::AddResistanableKnockback(Vec3 dir, float time, float power) {
  knockbackDestPos = object->WorldPosition() + dir * power;
  KnockBackTime = time;
}

void Player::SetSpawnInvincible() {
  StageManager& stage = *StageManager::Instance();
  if (PlType != PlayerType::Crystal && !stage.IsTutorialSection() && !stage.IsGuildDungeon) StartRoutine(Protect(this));
}

void Player::RunStatus() {
  const float seconds = Time::Delta();
  if (StunTime > 0) {
    StunTime -= seconds;
    if (SkeletonAnim()->Has("stun")) PlayLoop("stun");
    ActionState = ActionState::Stun;
  }
  if (KnockBackTime > 0) {
    KnockBackTime -= seconds;
    if (ActionState != ActionState::Skill)
      object->SetWorldPosition(Lerp(object->WorldPosition(), knockbackDestPos, seconds * 10));
  }
  if (FreezeTime > 0) {
    FreezeTime -= seconds;
    if (FreezeTime <= 0) {
      Hurt(*this, FreezeDamage, {});
      IsFreeze = false;
      SetSkeletonColor(NoOverlay);
    }
  }
  if (AirbornTime > 0) AirbornTime -= seconds;
}

}  // namespace kestrune
