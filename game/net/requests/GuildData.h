#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "engine/scene/Held.h"

namespace kestrune {

struct GuildMemberData {
  int AccountID = 0;
  std::string Nickname;
  int Point = 0;
  std::int64_t LastLoginTime = 0;
  // 1 the master, 2 an ordinary member.
  int MemberType = 0;
};

// One guild as the server reports it. A guild from a list has no member records.
class GuildData {
 public:
  // 0 in the player's own record means no guild.
  int id = 0;
  int Flag = 0, Emblem = 0, MemberCount = 0;
  // The player was thrown out of a guild.
  bool ExpelledFromGuild = false;
  std::string Name, Notice;
  int Exp = 0;
  std::vector<GuildMemberData> MemberDatas;

  // From a reply's "guild". The members come with their names at once; what they wear and lead follows later.
  static Held<GuildData> Make(const Json& guild);
};

}  // namespace kestrune
