/*
 * Registers columns; the one added last sets neededCells, so column 5 with 3 cells gives 8.
 */
#include "game/data/RecordInfo.h"

namespace kestrune {

void RecordInfo::Add(const Column& column, int cells) {
  columns.push_back(column);
  neededCells = column.number + cells;
}

}  // namespace kestrune
