#include "game/ui/SkeletonFxDestroy.h"

#include "engine/skeleton/Skeleton.h"

namespace kestrune {

REGISTER(SkeletonFxDestroy);

void SkeletonFxDestroy::OnStart() {
  Get<Skeleton>()->OnAnyComplete.Add(this, [this] { object->Destroy(); });
}

}  // namespace kestrune
