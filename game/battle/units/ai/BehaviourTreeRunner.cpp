#include "game/battle/units/ai/BehaviourTreeRunner.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(BehaviourTreeRunner);

void BehaviourTreeRunner::InitTree() {
  PENDING();
}

}  // namespace kestrune
