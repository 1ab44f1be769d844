/*
 * Resets the pooled skeleton, plays the sound and one opening animation with an idle one queued
 * behind it, then has the pool take the object back after 1.5 seconds.
 */
#include "game/battle/units/DeadEffect.h"

#include "engine/skeleton/Skeleton.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/app/pools/PoolManager.h"

namespace kestrune {

REGISTER(DeadEffect);

void DeadEffect::Initialize(bool isBoss) {
  Skeleton& bones = *object->GetInChildren<Skeleton>();
  bones.Dissolve = 0;
  bones.Outline = 0.8f;
  Root::Instance()->SFXManager->PlaySFX("BoneSound", 0.7f);
  bones.Set(isBoss ? "on_boss" : "on_2");
  bones.Queue(isBoss ? "idle_boss" : "idle_2");
  PoolManager::Instance()->RestoreAfterTime(object, 1.5f);
}

}  // namespace kestrune
