/*
 * Describes a league of the PVP mode by its name, its picture and the two ranks that bound it.
 */
#pragma once

#include <string_view>

#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct PVPLeagueData : TableData {
  static constexpr TableType Table = TableType::PVPLeague;
  COLUMN(0, int, ID);
  COLUMN(1, int, NameKey);
  COLUMN(2, std::string_view, Icon);
  COLUMN(3, int, LowRank);
  COLUMN(4, int, HighRank);
};

}  // namespace kestrune
