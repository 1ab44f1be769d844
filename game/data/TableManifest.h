#pragma once

#include <string_view>

#include "engine/base/Json.h"

namespace kestrune {

// How many rows each table was written with. By this a table is known that lost whole lines, which no line shows.
class TableManifest {
 public:
  // From the file that is made with the tables; may be called from any thread.
  static TableManifest Read();

  int RowsOf(std::string_view file) const;

 private:
  Json rows;
};

}  // namespace kestrune
