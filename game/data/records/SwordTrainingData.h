#pragma once

#include <cstdint>

#include "game/data/TableArray.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct SwordTrainingData : TableData {
  static constexpr TableType Table = TableType::SwordTraining;
  COLUMN(0, int, Level);
  COLUMN(1, TableArray<float>, Stats);
  // Seconds.
  COLUMN(2, std::int64_t, LevelUpTime);
  COLUMN(3, int, LevelUpPrice);
};

}  // namespace kestrune
