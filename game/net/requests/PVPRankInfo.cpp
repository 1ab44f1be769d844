#include "game/net/requests/PVPRankInfo.h"

#include "game/app/Root.h"
#include "game/net/requests/Profile.h"
#include "game/net/requests/Ranking.h"
#include "game/state/SaveManager.h"

namespace kestrune {

namespace {

using Rows = RankRows<PVPPlayerData>;

// Profiles arrive later, when a return to the boot may have replaced the lists.
PVPRankInfo& Current() {
  return Root::Instance()->Ranking->PVPRankInfo;
}

void Complete(Rows& rows, const Profile& profile) {
  if (!profile.HasData) return;
  const auto isMeant = [&](const Held<PVPPlayerData>& row) { return row->AccountNumber() == profile.AccountID; };
  if (!profile.HasDocument) return void(std::erase_if(rows, isMeant));
  for (const Held<PVPPlayerData>& row : rows)
    if (isMeant(row)) row->ReadProfile(profile);
}

}  // namespace

void PVPRankInfo::LoadRank(const Json& topRankers, const Json& topRankersPerLeague, int myRank, std::int64_t myScore,
                           int myLeague) {
  PlayerDataSetDone = false;
  MyLeague = myLeague;
  SetMyData(myRank, myScore, myLeague);
  LoadLeagues(topRankersPerLeague);
  playerDatas = ReadRows(topRankers, myData);
  const std::vector<int> ids = AccountNumbers(playerDatas);
  SetPVPPlayerRank();
  if (std::ranges::none_of(playerDatas, [this](const auto& row) { return row.Get() == myData.Get(); }))
    myData->Rank = ShownRank(myRank);
  if (ids.empty()) return;
  LoadProfiles(
      ids, [](const Profile& profile) { Complete(Current().playerDatas, profile); },
      [] { Current().PlayerDataSetDone = true; });
}

void PVPRankInfo::LoadLeagues(const Json& leagues) {
  TopRankersPerLeagueDatas.clear();
  std::vector<int> ids;
  for (int league = 0; const Json& entries : leagues.Items()) {
    // A copy, so that the place within the league does not become the player's overall rank.
    const auto me = Held<PVPPlayerData>::Make(*myData);
    Rows& rows = TopRankersPerLeagueDatas[league] = ReadRows(entries, me);
    for (const int id : AccountNumbers(rows)) ids.push_back(id);
    SetPVPPlayerRank(rows);
    const bool isListed = std::ranges::any_of(rows, [&](const auto& row) { return row->Nickname == me->Nickname; });
    if (league++ != me->MyLeague || isListed || rows.empty() || rows.back()->Score >= me->Score) continue;
    rows.back() = me;
    SetPVPPlayerRank(rows);
  }
  if (ids.empty()) return;
  LoadProfiles(ids, [](const Profile& profile) {
    for (auto& [league, rows] : Current().TopRankersPerLeagueDatas) Complete(rows, profile);
  });
}

Rows PVPRankInfo::ReadRows(const Json& entries, const Held<PVPPlayerData>& me) const {
  Rows rows;
  for (const Json& entry : entries.Items())
    if (const auto row = Held<PVPPlayerData>::Make(); row->Read(entry))
      rows.push_back(row->AccountID == me->AccountID ? me : row);
  return rows;
}

void PVPRankInfo::SetMyData(int myRank, std::int64_t myScore, int myLeague) {
  UserData& user = *Root::Instance()->UserData;
  for (int slot = 0; slot < int(user.PVPSkillList.size()); ++slot)
    if (const int id = user.PVPSkillList[slot]; id != -1 && !user.HeroSkillDic.contains(id))
      SaveManager::SetListIdx(user.PVPSkillList, slot, -1, UserData::DataType::Property);

  PVPPlayerData& me = *myData;
  DescribeMe(static_cast<PlayerRankData&>(me));
  me.Rank = myRank;
  me.Score = double(myScore);
  me.MyLeague = myLeague;
  me.HeroSkills = OwnedCards(user.PVPSkillList, user.HeroSkillDic);
  me.Coworkers = OwnedCards(user.PVPCoworkerList, user.CoworkerDic);
  me.Dragon = OwnedDragon(user.CurrDragonIdx);
  me.DragonSword = user.DragonSword;
  me.Promotion = user.Promotion;
  me.FusionRunes = user.FusionRunes;
  me.DragonSwordRune = user.DragonSwordRuneList;
}

void PVPRankInfo::SetPVPPlayerRank(Rows& rows) const {
  for (const Held<PVPPlayerData>& row : rows) {
    if (row->Nickname != myData->Nickname) continue;
    row->Score = myData->Score;
    row->WearsOwnLook = true;
  }
  SortAndNumber(rows);
}

}  // namespace kestrune
