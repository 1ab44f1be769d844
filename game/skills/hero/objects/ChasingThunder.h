#pragma once

#include "game/battle/units/Player.h"

namespace kestrune {

// One stroke of lightning. The AutoEnd in its template takes it away.
class ChasingThunder : public Component {
  CONTENT(ChasingThunder);

 public:
  void Init(Ref<Player> executor, double damage) { StartRoutine(Strike(executor, damage)); }

 private:
  Routine Strike(Ref<Player> executor, double damage);
};

}  // namespace kestrune
