#include "game/guild/raid/RaidRanking.h"

#include <algorithm>

#include "game/app/Root.h"
#include "game/guild/Membership.h"
#include "game/net/ServerValue.h"
#include "game/net/UserInfo.h"

namespace kestrune {

void RaidRanking::ClearRanks() {
  RankDatas.clear();
  MyRankData = Held<GuildDungeonRankData>::Make(GuildDungeonRankData{Root::Instance()->UserInfo->Nickname});
}

void RaidRanking::ReadRanks(const Json& rankers, std::string_view damageKey) {
  constexpr int MostRows = 100;
  ClearRanks();
  for (const Json& entry : rankers.Items()) {
    const int rank = int(RankDatas.size()) + 1;
    if (rank > MostRows) break;
    const double score = ServerNumber<double>(entry[damageKey], 0);
    RankDatas.push_back(Held<GuildDungeonRankData>::Make(
        GuildDungeonRankData{ServerText(entry["nickname"]), std::isfinite(score) ? score : 0, rank}));
    if (RankDatas.back()->Nickname == MyRankData->Nickname) MyRankData = RankDatas.back();
  }
}

void RaidRanking::DropFormerMembers() {
  std::erase_if(RankDatas, [](const Held<GuildDungeonRankData>& entry) {
    return !std::ranges::count(Membership::Guild().MemberDatas, entry->Nickname, &GuildMemberData::Nickname);
  });
}

}  // namespace kestrune
