#pragma once

#include "game/data/TableArray.h"

// How a row record says from which columns its fields come:
//
//   struct FarmLevelData : TableData {
//     static constexpr TableType Table = TableType::FarmLevel;
//     COLUMN(0, int, Level);
//     COLUMN(1, int, LevelUpExp);
//   };
//
// Texts and arrays are views that live as long as the table. A record derived from one with columns of its own takes
// those over with `using Base::VisitColumn;`.

namespace kestrune {

struct TableData {};

template <int>
struct ColumnNumber {};

}  // namespace kestrune

#define COLUMN(Number, Type, Name)                                            \
  Type Name{};                                                                \
  template <class Row, class Visitor>                                         \
  static void VisitColumn(ColumnNumber<Number>, Row& row, Visitor& visitor) { \
    visitor(Number, #Name, row.Name);                                         \
  }                                                                           \
  static_assert(true)
