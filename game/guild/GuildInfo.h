#pragma once

#include "game/net/requests/GuildData.h"

namespace kestrune {

// The player's own guild.
class GuildInfo {
 public:
  Held<GuildData> MyGuildData = Held<GuildData>::Make();
  // 1 the master, 2 a member, 0 not known yet.
  int MyGuildMemberType = 0;
};

}  // namespace kestrune
