#pragma once

#include <vector>

#include "game/battle/stage/PVPSet.h"
#include "game/net/requests/RankList.h"

namespace kestrune {

// Opponents for practice, one from each of the first five sets, ranked right behind the player.
RankRows<PVPPlayerData> MakeDummyOpponents(const std::vector<PVPSet>& sets, const PVPPlayerData& me);

}  // namespace kestrune
