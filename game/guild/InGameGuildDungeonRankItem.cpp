#include "game/guild/InGameGuildDungeonRankItem.h"

#include "engine/ui/Label.h"
#include "game/guild/GuildDungeonRankData.h"

namespace kestrune {

REGISTER(InGameGuildDungeonRankItem);

void InGameGuildDungeonRankItem::Initialize(const GuildDungeonRankData& rankData) {
  NickName->SetText(rankData.Nickname);
  UpdateRank(rankData.Rank);
  UpdateScore(rankData.Score);
}

}  // namespace kestrune
