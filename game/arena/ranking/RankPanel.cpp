#include "game/arena/ranking/RankPanel.h"

namespace kestrune {

REGISTER(RankPanel);

}  // namespace kestrune
