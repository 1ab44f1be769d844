#pragma once

#include "game/modes/WorldBossRankItem.h"

namespace kestrune {

struct GuildDungeonRankData;

// One member in the live ranking of a guild's fight.
class InGameGuildDungeonRankItem : public WorldBossRankItem {
  CONTENT(InGameGuildDungeonRankItem);

 public:
  void Initialize(const GuildDungeonRankData& rankData);
};

}  // namespace kestrune
