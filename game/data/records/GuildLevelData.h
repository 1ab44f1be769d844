#pragma once

#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct GuildLevelData : TableData {
  static constexpr TableType Table = TableType::GuildLevel;
  COLUMN(0, int, Level);
  // The guild experience at which the level begins.
  COLUMN(1, int, ObtainedExp);
  COLUMN(2, int, LevelUpExp);
};

}  // namespace kestrune
