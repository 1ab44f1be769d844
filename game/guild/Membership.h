#pragma once

#include "engine/scene/Held.h"
#include "game/net/requests/GuildData.h"

namespace kestrune {

// The player's place in a guild, and what follows from a change of it.
namespace Membership {

inline constexpr int MaxMembers = 25;
inline constexpr int Master = 1, Member = 2;

// Its id is 0 while the player has none.
GuildData& Guild();
bool HasGuild();
bool IsMaster();
bool IsPlayer(const GuildMemberData& member);
// False, with a dialog, for a player without a guild.
bool Require();

// After joining, founding, leaving or being expelled: chat, profile, map and dots follow.
void AnnounceChange();
// Takes the server's answer about the player's guild; null after any refusal.
const GuildData* TakeReply(int result, Held<GuildData> guild);
// The dots of the guild's buildings and of the main screen's button.
void RefreshNotices();

}  // namespace Membership

}  // namespace kestrune
