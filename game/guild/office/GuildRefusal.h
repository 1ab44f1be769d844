#pragma once

namespace kestrune {

// The results with which the server refuses a change of a guild.
namespace GuildRefusal {

inline constexpr int BadName = -4, NameTaken = -20, CannotJoinNow = -201, NotInGuild = -202, NoRoom = -203,
                     MasterCannotLeave = -205, CannotExpel = -208;

// The text that tells the player why.
int TextOf(int result);

}  // namespace GuildRefusal

}  // namespace kestrune
