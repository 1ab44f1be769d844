#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "engine/scene/Held.h"
#include "game/net/requests/GuildMemberData.h"

namespace kestrune {

// One guild as the server reports it. A guild from a list has no member records.
class GuildData : public std::enable_shared_from_this<GuildData> {
 public:
  // 0 in the player's own record means no guild.
  int id = 0;
  int Flag = 0, Emblem = 0, MemberCount = 0;
  // The player was thrown out of a guild.
  bool ExpelledFromGuild = false;
  std::string Name, Notice;
  int Exp = 0;
  std::vector<GuildMemberData> MemberDatas;
  // The list of members as it came.
  Json MemberData;

  // Without a mark that the server may have set in it.
  static std::string ShownName(std::string name);

  // From a reply's "guild", or from an entry of a list of guilds.
  static Held<GuildData> Make(const Json& guild);

  // The members come with their names at once; what they wear and lead, and their count, follows with a later reply.
  void SetMemberInfo(const Json& memberData);
  // Null when nobody has that account.
  GuildMemberData* GetMember(int accountID);
  void SetExp(int exp) { Exp = exp; }
  int GetGuildLevel() const;

 private:
  void ReadProfiles(const Json& profiles);
  void ShowMembers() const;
};

}  // namespace kestrune
