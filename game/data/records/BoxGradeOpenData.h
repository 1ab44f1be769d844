/*
 * Pairs a Grade with a BoxLevel in a row of the table BoxGradeOpen.
 */
#pragma once

#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct BoxGradeOpenData : TableData {
  static constexpr TableType Table = TableType::BoxGradeOpen;
  COLUMN(0, int, Grade);
  COLUMN(1, int, BoxLevel);
};

}  // namespace kestrune
