#pragma once

#include "engine/base/Vector.h"
#include "engine/scene/Component.h"

namespace kestrune {

class MiningObject;

// The place that Worker::Init assigns a worker to. It is empty, and nothing reads it.
class LumberyContent : public Component {
  CONTENT(LumberyContent);
};

enum class WorkerState { Work, Move, Idle };

// Fells the tree or rock that it is given, for ten swings. The lumberyard uses no workers.
class Worker : public Component {
  CONTENT(Worker);

 public:
  FIELD(Ref<class Skeleton>, Animation);
  FIELD(float, WaitForDelay, 1);

  Ref<MiningObject> Target;
  // The swings that are left.
  int WorkPoint = 0;
  WorkerState State = WorkerState::Work;
  bool WorkInit = false;
  float Delay = 0;

  void Init(Ref<LumberyContent> newContent);
  void SetTarget(Ref<MiningObject> target) { Target = target; }
  void LookAtTargetPos(Vec2 position);
  void SetIdle();
  // One swing.
  void Work();
  // Walks off, and goes back to the pool.
  void Dissapear();

 private:
  Ref<LumberyContent> content;
};

class Lumber : public Worker {
  CONTENT(Lumber);
};

class Miner : public Worker {
  CONTENT(Miner);
};

class Bulldozer : public Component {
  CONTENT(Bulldozer);
};

}  // namespace kestrune
