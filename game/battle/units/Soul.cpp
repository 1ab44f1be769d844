#include "game/battle/units/Soul.h"

#include <cmath>

#include "game/app/pools/PoolManager.h"

namespace kestrune {

REGISTER(Soul);

void Soul::SetTarget(Ref<Object> goal, Action completeAction) {
  target = goal;
  CompleteAction = std::move(completeAction);
  accel = 0;
  isSent = true;
}

void Soul::SetAim(Vec3 position) {
  const Vec3 way = position - object->WorldPosition();
  object->SetWorldTurn(std::atan2(way.y, way.x) * 57.29578f);
}

void Soul::OnFrame() {
  if (!isSent) return;
  // It would hang in the air for ever when its target is gone.
  if (!target) return PoolManager::Instance()->Restore(object);
  constexpr float Arrived = 0.15f;
  const Vec3 goal = target->WorldPosition();
  accel += Time::Delta();
  SetAim(goal);
  object->SetWorldPosition(MoveTowards(object->WorldPosition(), goal, (MoveSpeed + accel) * Time::Delta()));
  if ((goal - object->WorldPosition()).Length() >= Arrived) return;
  target = nullptr;
  CompleteAction.Run();
  PoolManager::Instance()->Restore(object);
}

}  // namespace kestrune
