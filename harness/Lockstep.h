#pragma once

#include "engine/base/Tasks.h"
#include "engine/scene/World.h"

namespace kestrune {

// The steps of a world wait for work in the background, so that a run goes the same way each time.
struct Lockstep : System {
  static void AddTo(World& world) {
    for (const Phase end : {Phase::Layout, Phase::EndOfFrame}) world.Add<Lockstep>(end);
  }
  void Update() override { Tasks::WaitForWorkers(); }
};

}  // namespace kestrune
