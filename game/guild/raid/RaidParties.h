#pragma once

#include <vector>

#include "engine/scene/Held.h"
#include "game/guild/GuildDungeonRankData.h"
#include "game/net/requests/GuildMemberData.h"

namespace kestrune {

class StageManager;

// Who takes part in a guild dungeon beside the player's own team.
namespace RaidParties {

// Up to two other members: the best of the ranking, then those who come first in the guild's list.
std::vector<GuildMemberData> ChooseMembers(const std::vector<Held<GuildDungeonRankData>>& ranking,
                                           const std::vector<GuildMemberData>& members);
// Their heroes, each with dragon and followers. What a member's record names and the game does not know is left out.
void SpawnGuildMembers(StageManager& stage, const std::vector<GuildMemberData>& members);

// The map's enemy heroes, one for each step, and their dragons.
void SpawnEnemyHero(StageManager& stage);
void SpawnEnemyDragon(StageManager& stage);

}  // namespace RaidParties

}  // namespace kestrune
