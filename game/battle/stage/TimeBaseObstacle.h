#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace kestrune {

// Blocks a way until some seconds after the hero has entered its section.
class TimeBaseObstacle : public Component {
  CONTENT(TimeBaseObstacle);

 public:
  FIELD(Ref<class Skeleton>, Anim);
  // The animation that takes it away.
  FIELD(std::string, Aniname);
  FIELD(float, Time);

  void DestroyAftertime();

 private:
  Routine DestroyAfterTime(float seconds);
};

}  // namespace kestrune
