#include "engine/navigation/NavAgent.h"
#include "engine/skeleton/Skeleton.h"
#include "game/app/PoolManager.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/DeadEffect.h"
#include "game/battle/units/Player.h"
#include "game/battle/units/VFXManager.h"
#include "game/data/records/CharacterResourceData.h"

namespace kestrune {

void Player::Die() {
  if (std::exchange(deathHandled, true)) return;
  OnDie();
}

void Player::DieEvent() {
  StageManager& stage = *StageManager::Instance();
  if (const auto mark = stage.TargetMarks.find(this); mark != stage.TargetMarks.end()) {
    PoolManager::Instance()->Restore(mark->second);
    stage.TargetMarks.erase(mark);
  }
  if (IsEnemy) {
    if (NavMeshAgent) NavMeshAgent->Stop();
    stage.OnEnemyDieEvent(this);
    if (RData) Root::Instance()->SFXManager->PlaySFX(RData->DeadSFX, 0.7f);
  }
  PlayDeath();
}

std::string_view Player::DeathAnimation() const {
  return IsEnemy && !IsHero && RData ? RData->DeadAnim : "dead";
}

void Player::PlayDeath() {
  SkeletonAnim()->Set(DeathAnimation()).OnComplete(this, [this] { EndLife(); });
}

void Player::EndLife() {
  if (const Ref<Object> effect = VFXManager::Instance()->AddDieFx()) {
    effect->SetWorldPosition(object->WorldPosition());
    effect->SetLocalScale(0.6f);
    effect->Get<DeadEffect>()->Initialize(IsBoss);
  }
  if (SpawnAfterTime) StageManager::Instance()->RespawnAfterTime(this);
  PoolManager::Instance()->Restore(object);
}

}  // namespace kestrune
