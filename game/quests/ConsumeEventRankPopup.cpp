#include "game/quests/ConsumeEventRankPopup.h"

namespace kestrune {

REGISTER(ConsumeEventRankPopup);

}  // namespace kestrune
