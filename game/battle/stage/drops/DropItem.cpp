#include "game/battle/stage/drops/DropItem.h"

#include "engine/base/Numbers.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/skills/kit/Geometry.h"

namespace kestrune {

REGISTER(DropItem);
REGISTER(DropExp);
REGISTER(DropPotion);
REGISTER(DropTransformationCoin);
REGISTER(DropRouletteCoin);
REGISTER(DungeonItem);
REGISTER(DungeonSpeedItem);
REGISTER(DungeonRangeItem);
REGISTER(DungeonMagnetItem);

void DropItem::SetAmount(double amount) {
  Amount = ToInt(amount);
}

void DropItem::MoveToTarget(Ref<Object> target) {
  StopRoutine(moveRoutine);
  moveRoutine = StartRoutine(MoveTargetRoutine(target));
}

Routine DropItem::MoveTargetRoutine(Ref<Object> target) {
  constexpr float Arrived = 0.2f;
  const Ref<Player> unit = target ? target->Get<Player>() : nullptr;
  for (float speed = 15; target && !(unit && unit->IsDead()); speed += PerFrame(0.15f)) {
    const Vec3 goal = target->WorldPosition();
    object->SetWorldPosition(MoveTowards(object->WorldPosition(), goal, speed * Time::Delta()));
    if ((goal - object->WorldPosition()).Length() < Arrived) break;
    co_await NextFrame{};
  }
  Collect();
}

void DropItem::Collect() {
  Action pay = std::exchange(OnItemEarned, {});
  Remove();
  pay.Run();
}

void DropItem::Remove() {
  std::erase(StageManager::Instance()->dropItems, this);
  PoolManager::Instance()->Restore(object);
}

void DungeonItem::OnTriggerEnter(Collider& other) {
  if (HeroOf(other)) Collect();
}

}  // namespace kestrune
