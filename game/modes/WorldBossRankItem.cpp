#include "game/modes/WorldBossRankItem.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Label.h"
#include "game/net/requests/PlayerRankData.h"

namespace kestrune {

REGISTER(WorldBossRankItem);

void WorldBossRankItem::Initialize(const PlayerRankData& rankData) {
  NickName->SetText(rankData.Nickname);
  UpdateRank(rankData.Rank);
  UpdateScore(rankData.Score);
}

void WorldBossRankItem::UpdateScore(double score) {
  Score->SetText(FormatText("{0:N0}", score));
}

void WorldBossRankItem::UpdateRank(int rank) {
  Rank->SetText(rank < 1 ? "-" : std::to_string(rank));
}

}  // namespace kestrune
