/*
 * Gives the eight inherited grade weights an id in column 0, which the base leaves free.
 */
#pragma once

#include "game/data/TableType.h"
#include "game/data/records/GradeWeightData.h"

namespace kestrune {

struct JewelGachaData : GradeWeightData {
  static constexpr TableType Table = TableType::JewelGacha;
  using GradeWeightData::VisitColumn;
  COLUMN(0, int, ID);
};

}  // namespace kestrune
