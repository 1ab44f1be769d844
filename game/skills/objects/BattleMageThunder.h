#pragma once

#include "game/battle/units/Player.h"

namespace kestrune {

// A stroke of lightning, whose victims go on crackling.
class BattleMageThunder : public Component {
  CONTENT(BattleMageThunder);

 public:
  void Attack(Player& executor, int effectCount, float effectTick, Ref<Template> effect);
};

}  // namespace kestrune
