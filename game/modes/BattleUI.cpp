#include "game/modes/BattleUI.h"

namespace kestrune {

REGISTER(BattleUI);

}  // namespace kestrune
