/*
 * Holds one text in seventeen languages, a column for each, under a common id.
 */
#pragma once

#include <string_view>

#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct LocalizeData : TableData {
  static constexpr TableType Table = TableType::Localize;
  // Both flags are for the code that reads the table: blank lines are not rows, and a cell can
  // contain line breaks.
  static constexpr bool SkipsBlankLines = true, HasLineBreaks = true;
  COLUMN(0, int, ID);
  COLUMN(1, std::string_view, KR);
  COLUMN(2, std::string_view, EN);
  COLUMN(3, std::string_view, VI);
  COLUMN(4, std::string_view, TH);
  COLUMN(5, std::string_view, JP);
  COLUMN(6, std::string_view, ZH_TW);
  COLUMN(7, std::string_view, ZH_CN);
  COLUMN(8, std::string_view, FR);
  COLUMN(9, std::string_view, IT);
  COLUMN(10, std::string_view, ES);
  COLUMN(11, std::string_view, PT);
  COLUMN(12, std::string_view, DE);
  COLUMN(13, std::string_view, NL);
  // Three letters, because `ID` is already the name of column 0.
  COLUMN(14, std::string_view, IDN);
  COLUMN(15, std::string_view, MY);
  COLUMN(16, std::string_view, TR);
  COLUMN(17, std::string_view, HI);
};

}  // namespace kestrune
