#include "game/guild/InGameGuildDungeonRankItem.h"

#include "engine/ui/Label.h"
#include "game/guild/GuildDungeonRankData.h"
#include "game/guild/GuildWidgets.h"

namespace kestrune {

REGISTER(InGameGuildDungeonRankItem);

void InGameGuildDungeonRankItem::Initialize(const GuildDungeonRankData& rankData) {
  GuildWidgets::ShowPlain(*NickName, rankData.Nickname);
  UpdateRank(rankData.Rank);
  UpdateScore(rankData.Score);
}

}  // namespace kestrune
