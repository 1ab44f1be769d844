#pragma once

#include "game/net/requests/GuildData.h"

namespace kestrune {

// The player's own guild.
class GuildInfo {
 public:
  Held<GuildData> MyGuildData = Held<GuildData>::Make();
  // 1 the master, 2 a member, 0 not known yet.
  int MyGuildMemberType = 0;

  // Takes the server's answer about that guild, and gives the guild to show: none after any refusal.
  const GuildData* TakeReply(int result, Held<GuildData> guild);
};

}  // namespace kestrune
