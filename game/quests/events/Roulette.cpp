#include "game/quests/events/Roulette.h"

namespace kestrune {

REGISTER(RouletteArea);
REGISTER(Roulette);

}  // namespace kestrune
