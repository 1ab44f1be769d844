/*
 * Describes a profile picture and the level that unlocks it.
 */
#pragma once

#include <string_view>

#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct ProfileData : TableData {
  static constexpr TableType Table = TableType::Profile;
  COLUMN(0, int, ID);
  COLUMN(1, std::string_view, Icon);
  COLUMN(2, int, UnlockLevel);
};

}  // namespace kestrune
