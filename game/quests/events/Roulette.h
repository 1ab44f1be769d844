#pragma once

#include <vector>

#include "engine/scene/Component.h"

// The settings of a spinning wheel. The event plays on a board and uses neither class.

namespace kestrune {

class RouletteArea : public Component {
  CONTENT(RouletteArea);

 public:
  FIELD(float, Time);
  FIELD(int, MoveAngle);
  FIELD(int, AreaAngle);
  OPTIONAL_FIELD(Ref<RouletteArea>, Sibling);
};

class Roulette : public Component {
  CONTENT(Roulette);

 public:
  OPTIONAL_FIELD(Ref<Object>, Picker);
  OPTIONAL_FIELD(Ref<Object>, RouletteEffect);
  OPTIONAL_FIELD(std::vector<Ref<RouletteArea>>, Area);
  OPTIONAL_FIELD(Ref<Object>, TimeObj);
  FIELD(int, AreaIdx);
  FIELD(int, AreaAngle);
  FIELD(std::vector<int>, MoveAngles);
  OPTIONAL_FIELD(Ref<Object>, RouletteMask);
  float time = 1;
};

}  // namespace kestrune
