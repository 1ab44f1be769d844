#include "engine/skeleton/SkeletonRunner.h"

#include <algorithm>
#include <vector>

#include "engine/skeleton/Skeleton.h"

namespace kestrune {

// In the order in which they were shown; one that was hidden leaves a gap until the next frame.
static std::vector<Skeleton*> shown;

SkeletonRunner::~SkeletonRunner() {
  shown.clear();
}

void SkeletonRunner::Update() {
  std::erase(shown, nullptr);
  const std::size_t count = shown.size();
  for (std::size_t i = 0; i < count; ++i)
    if (Skeleton* skeleton = shown[i]) skeleton->Advance(skeleton->RealTime ? Time::RealDelta() : Time::Delta());
}

void SkeletonRunner::Add(Skeleton& skeleton) {
  shown.push_back(&skeleton);
}

void SkeletonRunner::Remove(Skeleton& skeleton) {
  std::ranges::replace(shown, &skeleton, nullptr);
}

}  // namespace kestrune
