#include "game/net/requests/GuildData.h"

#include <algorithm>

#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/GuildLevelData.h"
#include "game/net/HttpRequest.h"
#include "game/net/ServerValue.h"
#include "game/net/requests/GuildInfo.h"
#include "game/net/requests/Profile.h"
#include "game/rules/OnScreen.h"
#include "game/state/UserData.h"

namespace kestrune {

std::string GuildData::ShownName(std::string name) {
  constexpr std::string_view mark = "RE7";
  for (std::size_t at = 0; (at = name.find(mark, at)) != name.npos;) name.erase(at, mark.size());
  return name;
}

Held<GuildData> GuildData::Make(const Json& listed) {
  const Json guild = ServerJson(listed);
  const auto made = Held<GuildData>::Make();
  made->Name = ServerText(guild["name"]);
  made->id = ServerNumber<int>(guild["id"], 0);
  made->Flag = ServerNumber<int>(guild["flag"], 0);
  made->Emblem = ServerNumber<int>(guild["emblem"], 0);
  made->Notice = ServerText(guild["notice"]);
  made->Exp = ServerNumber<int>(guild["exp"], 0);
  if (const Json* members = guild.Find("members")) {
    made->SetMemberInfo(*members);
  } else {
    made->MemberCount = ServerNumber<int>(guild["member_count"], 0);
  }
  return made;
}

void GuildData::SetMemberInfo(const Json& memberData) {
  Root& root = *Root::Instance();
  const std::string ownAccount = root.UserData->GetAccountInfo(UserData::AccountInfoType::AccountID);
  MemberData = memberData;
  MemberDatas.clear();
  std::vector<int> accounts;
  const Json members = ServerJson(MemberData);
  for (const Json& entry : members.Items()) {
    GuildMemberData& member = MemberDatas.emplace_back();
    member.AccountID = ServerNumber<int>(entry["account_id"], 0);
    member.MemberType = ServerNumber<int>(entry["type"], 0);
    member.Nickname = ServerText(entry["nickname"]);
    member.Point = ServerNumber<int>(entry["point"], 0);
    member.LastLoginTime = ServerNumber<std::int64_t>(entry["last_logintime"], 0);
    if (std::to_string(member.AccountID) == ownAccount) root.GuildInfo->MyGuildMemberType = member.MemberType;
    accounts.push_back(member.AccountID);
  }
  if (accounts.empty()) return;
  root.HttpRequest->GetOtherPlayerData(std::move(accounts), [guild = shared_from_this()](const Json& profiles) {
    guild->ReadProfiles(profiles);
    guild->ShowMembers();
  });
}

void GuildData::ReadProfiles(const Json& profiles) {
  for (const Json& entry : profiles.Items()) {
    const Profile profile(entry);
    GuildMemberData* member = GetMember(profile.AccountID);
    if (!member || !profile.HasData) continue;
    if (profile.HasDocument) {
      member->ReadProfile(profile);
    } else {
      MemberDatas.erase(MemberDatas.begin() + (member - MemberDatas.data()));
    }
  }
  MemberCount = int(MemberDatas.size());
}

void GuildData::ShowMembers() const {
  OnScreen::ShowGuildMembers(*this);
}

GuildMemberData* GuildData::GetMember(int accountID) {
  const auto member = std::ranges::find(MemberDatas, accountID, &GuildMemberData::AccountID);
  return member == MemberDatas.end() ? nullptr : &*member;
}

int GuildData::GetGuildLevel() const {
  const auto levels = Root::Instance()->GameData->TableDataDic<GuildLevelData>();
  int level = 1;
  for (int key = 1; const GuildLevelData* row = levels.Find(key); ++key) {
    level = row->Level;
    if (Exp < std::int64_t(row->ObtainedExp) + row->LevelUpExp) break;
  }
  return level;
}

}  // namespace kestrune
