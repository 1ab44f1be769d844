#pragma once

#include "engine/scene/Class.h"

namespace kestrune {

// The kinds of buildings on the town's and the guild's map.
ENUM(NPC, Lumbery, Temple, Farm, Lab, Guild, Shop, DragonTrip, Fishing, Restaurant, GuildShop = 100, GuildOffice,
     GuildDungeon, GuildDonate, GuildRank, GuildBoss);

// The player has not come far enough for it, has no guild, or the remote settings have closed it.
bool IsBuildingLocked(NPC building);

}  // namespace kestrune
