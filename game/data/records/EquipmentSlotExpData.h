#pragma once

#include <array>

#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct EquipmentSlotExpData : TableData {
  static constexpr TableType Table = TableType::EquipmentSlotExp;
  COLUMN(0, int, Level);
  // The price of raising each of the nine slots from this level.
  using NineCells = std::array<int, 9>;
  COLUMN(1, NineCells, LvUpDia);
  // Both chances are per 10,000; the second is added for each failed try.
  COLUMN(10, int, SuccessProb);
  COLUMN(11, int, CorrectionProb);
};

}  // namespace kestrune
