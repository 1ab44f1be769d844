#include "game/ui/SkeletonEffectRestore.h"

#include "engine/skeleton/Skeleton.h"
#include "game/app/pools/PoolManager.h"

namespace kestrune {

REGISTER(SkeletonEffectRestore);

void SkeletonEffectRestore::OnCreate() {
  skeletonEffect = object->GetInChildren<Skeleton>();
}

void SkeletonEffectRestore::OnStart() {
  if (!skeletonEffect) return;
  skeletonEffect->OnAnyComplete.Add(
      this, restoreAfterComplete ? &SkeletonEffectRestore::Restore : &SkeletonEffectRestore::Destroy);
}

void SkeletonEffectRestore::OnHide() {
  if (skeletonEffect) skeletonEffect->ToRest();
}

void SkeletonEffectRestore::SetRestoreAfterTime(float seconds) {
  deactiveAfterTime = true;
  deactiveTime = seconds;
}

void SkeletonEffectRestore::Restore() {
  if (deactiveAfterTime)
    StartRoutine(RestoreAfterTime());
  else
    PoolManager::Instance()->Restore(object);
}

Routine SkeletonEffectRestore::RestoreAfterTime() {
  co_await Seconds{deactiveTime};
  deactiveAfterTime = false;
  PoolManager::Instance()->Restore(object);
}

void SkeletonEffectRestore::Destroy() {
  if (deactiveAfterTime)
    CallLater(deactiveTime, [this] { object->Destroy(); });
  else
    object->Destroy();
}

}  // namespace kestrune
