#pragma once

#include "engine/scene/World.h"

namespace kestrune {

class Skeleton;

// Moves the time of all shown skeletons and makes the calls that hang on it.
class SkeletonRunner : public System {
 public:
  ~SkeletonRunner() override;
  void Update() override;

 private:
  friend class Skeleton;
  static void Add(Skeleton& skeleton);
  static void Remove(Skeleton& skeleton);
};

}  // namespace kestrune
