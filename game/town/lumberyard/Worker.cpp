#include "game/town/lumberyard/Worker.h"

#include <utility>

#include "engine/skeleton/Skeleton.h"
#include "game/app/pools/PoolManager.h"
#include "game/town/lumberyard/MiningObject.h"

namespace kestrune {

REGISTER(LumberyContent);
REGISTER(Worker);
REGISTER(Lumber);
REGISTER(Miner);
REGISTER(Bulldozer);

void Worker::Init(Ref<LumberyContent> newContent) {
  constexpr int Swings = 10;
  Target = nullptr;
  content = newContent;
  WorkInit = true;
  Delay = WaitForDelay;
  WorkPoint = Swings;
  State = WorkerState::Idle;
}

void Worker::LookAtTargetPos(Vec2 position) {
  object->SetLocalScale({position.x > object->WorldPosition().x ? 1.0f : -1.0f, 1, 1});
}

void Worker::SetIdle() {
  if (std::exchange(State, WorkerState::Idle) != WorkerState::Idle) Animation->Set("idle", true);
}

void Worker::Work() {
  if (std::exchange(State, WorkerState::Work) == WorkerState::Work) return;
  Delay = 0;
  Animation->Set("work")
      .OnEvent(this,
               [this](std::string_view) {
                 if (Target && !Target->IsDead()) Target->AddDamage();
               })
      .OnComplete(this, [this] {
        if (--WorkPoint <= 0) Dissapear();
        SetIdle();
      });
}

void Worker::Dissapear() {
  State = WorkerState::Idle;
  Animation->Set("return", true).OnComplete(this, [this] {
    Animation->Clear();
    Animation->ToRest();
    PoolManager::Instance()->Restore(object);
  });
}

}  // namespace kestrune
