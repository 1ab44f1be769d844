#include "engine/skeleton/SkeletonRunner.h"

#include <vector>

#include "engine/skeleton/Skeleton.h"

namespace kestrune {

// In the order in which they were shown; one that was hidden leaves a gap until the next frame.
static std::vector<Skeleton*> shown;

SkeletonRunner::~SkeletonRunner() {
  shown.clear();
}

void SkeletonRunner::Update() {
  std::size_t count = 0;
  for (Skeleton* skeleton : shown) {
    if (!skeleton) continue;
    shown[skeleton->runnerPlace = count++] = skeleton;
    // Asked for all at once, the plays come from memory side by side instead of one after the other.
    __builtin_prefetch(skeleton->current);
  }
  shown.resize(count);
  for (std::size_t i = 0; i < count; ++i)
    if (Skeleton* skeleton = shown[i]) skeleton->Advance(skeleton->RealTime ? Time::RealDelta() : Time::Delta());
}

void SkeletonRunner::Add(Skeleton& skeleton) {
  skeleton.runnerPlace = shown.size();
  shown.push_back(&skeleton);
}

void SkeletonRunner::Remove(Skeleton& skeleton) {
  if (skeleton.runnerPlace < shown.size() && shown[skeleton.runnerPlace] == &skeleton)
    shown[skeleton.runnerPlace] = nullptr;
}

}  // namespace kestrune
