// The guild's damage ranking, live: only the player's entry changes. The records are those of the lobby.
#include <algorithm>
#include <cmath>

#include "engine/base/TextFormat.h"
#include "engine/ui/Label.h"
#include "game/guild/GuildBossPopup.h"
#include "game/guild/GuildDungeonPopup.h"
#include "game/guild/GuildDungeonRankData.h"
#include "game/guild/InGameGuildDungeonRankItem.h"
#include "game/hud/StageUI.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

namespace {

constexpr std::size_t TopCount = 5;

// Adds the player at the end while there is room, otherwise in place of the last member with a lower score.
void Admit(StageUI::RankList& live, const Held<GuildDungeonRankData>& me) {
  if (live.size() < TopCount) {
    live.push_back(me);
    me->Rank = int(live.size());
    return;
  }
  const auto passed =
      std::find_if(live.rbegin(), live.rend(), [&](const auto& member) { return member->Score < me->Score; });
  if (passed == live.rend()) return;
  me->Rank = (*passed)->Rank;
  *passed = me;
}

}  // namespace

void StageUI::InitGuildBossRankItems() {
  const GuildBossPopup& lobby = *ContentUI::Instance().GuildBossPopup;
  MyGuildDungeonScore->object->Show();
  OpenRanks(bossRankData, lobby.RankDatas, lobby.MyRankData);
}

void StageUI::InitGuildDungeonRankItems() {
  const GuildDungeonPopup& lobby = *ContentUI::Instance().GuildDungeonPopup;
  OpenRanks(rankData, lobby.RankDatas, lobby.MyRankData);
}

void StageUI::UpdateMyGuildBossScore(double damage) {
  CountHit(bossRankData, damage);
}

void StageUI::UpdateMyGuildDungeonScore(double damage) {
  CountHit(rankData, damage);
}

void StageUI::OpenRanks(RankList& live, const RankList& ranking, Held<GuildDungeonRankData> me) {
  myRank = me;
  GuildDungeonRank->Show();
  live.assign(ranking.begin(), ranking.begin() + std::min(ranking.size(), TopCount));
  MyGuildDungeonScore->SetText(FormatText("{0:N0}", me->Score));
  MyRankItem->Initialize(*me);
  if (live.empty()) Admit(live, me);
  UpdateGuildDungeonRankItems(live);
}

void StageUI::CountHit(RankList& live, double damage) {
  if (!myRank) return;
  GuildDungeonRankData& me = *myRank;
  me.Score += std::trunc(damage);
  bool isListed = false;
  for (const auto& member : live) {
    if (member->Nickname != me.Nickname) continue;
    member->Score = me.Score;
    me.Rank = member->Rank;
    isListed = true;
  }
  MyRankItem->UpdateRank(me.Rank);
  if (!isListed) Admit(live, myRank);
  std::ranges::sort(live, std::greater(), [](const auto& member) { return member->Score; });
  for (int i = 0; i < std::ssize(live); ++i) live[i]->Rank = i + 1;
  outdatedRanks = &live;
}

void StageUI::OnLateFrame() {
  if (!outdatedRanks) return;
  MyRankItem->UpdateScore(myRank->Score);
  MyGuildDungeonScore->SetText(MyRankItem->Score->Text());
  UpdateGuildDungeonRankItems(*std::exchange(outdatedRanks, nullptr));
}

void StageUI::UpdateGuildDungeonRankItems(const RankList& ranks) {
  for (std::size_t i = 0; i < GuildDungeonRankItems.size(); ++i) {
    GuildDungeonRankItems[i]->object->SetShown(i < ranks.size());
    if (i < ranks.size()) GuildDungeonRankItems[i]->Initialize(*ranks[i]);
  }
}

}  // namespace kestrune
