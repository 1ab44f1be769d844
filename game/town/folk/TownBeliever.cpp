/*
 * Takes believers from the pool at a fixed interval and walks each along the spawner's points,
 * after which it returns itself to the pool.
 */
#include "game/town/folk/TownBeliever.h"

#include "engine/skeleton/Skeleton.h"
#include "game/app/pools/PoolManager.h"
#include "game/town/folk/Stroll.h"

namespace kestrune {

REGISTER(TownBelieverSpawner);
REGISTER(TownBeliever);

Routine TownBelieverSpawner::Spawn() {
  // The scene may still be under construction when this starts, so it waits for a frame.
  co_await NextFrame{};
  while (PoolManager* pool = PoolManager::Instance()) {
    pool->GetObject<TownBeliever>(TownBelieverPrefab, object)->StartMove(this);
    co_await RealSeconds{Spawntime};
  }
}

Routine TownBeliever::Walk(Ref<TownBelieverSpawner> spawner) {
  // A pooled object keeps the state of its last walk, so scale, position and animation are set
  // anew.
  object->SetLocalScale(0.65f);
  object->SetWorldPosition(spawner->Points.at(0)->WorldPosition());
  Anim->Set(spawner->MoveAnim, true);
  for (int point = 0; point < std::ssize(spawner->Points); ++point) {
    co_await WalkTo(object, PositionFor(*object, *spawner->Points[point]), MoveSpeed);
    // Checked on arrival: an index of 2 changes the animation at the third point.
    if (point == spawner->AnimChangeIdx) Anim->Set("move_empty", true);
  }
  PoolManager::Instance()->Restore(object);
}

}  // namespace kestrune
