#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The giant buff of a unit: it grows, strikes harder for a while, and shrinks back.
class PlayerBuff : public Component {
  CONTENT(PlayerBuff);

 public:
  // The highest attack roll is multiplied by 1 + buffAmount. The aura goes back to the pool when the time is over. A
  // new buff replaces a running one.
  void DoGiantBuff(float buffAmount, float time, Ref<Object> aura);

 private:
  RoutineHandle giantRoutine;
};

}  // namespace kestrune
