#include "game/arena/PVPRankItem.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/PVPLeagueData.h"
#include "game/net/requests/Ranking.h"

namespace kestrune {

REGISTER(PVPRankItem);
REGISTER(PVPLeagueRankItem);
REGISTER(PVPLeagueTitle);

std::string PVPRankItem::ScoreText(const PlayerRankData& player) const {
  return HasScored(player) ? RankRow::ScoreText(player) : "0";
}

void PVPLeagueRankItem::SetRank(int rank) {
  Badge->SetRank(rank == 1 || rank == 2 ? rank : 3);
}

std::string PVPLeagueRankItem::ScoreText(const PlayerRankData& player) const {
  return FormatText("{0:N0}", player.Score);
}

void PVPLeagueTitle::SetTitle(int league) {
  const auto* row = Root::Instance()->GameData->GetTableDataByID<PVPLeagueData>(league);
  LeagueIcon->Sprite = row ? Sprite::Find(row->Icon) : nullptr;
  Title->SetText(row ? LocalizedText(row->NameKey) : "");
}

PVPRankInfo& ArenaRanks() {
  return Root::Instance()->Ranking->PVPRankInfo;
}

}  // namespace kestrune
