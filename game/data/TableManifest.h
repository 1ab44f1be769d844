#pragma once

#include <string_view>

#include "engine/base/Json.h"

namespace kestrune {

// The number of rows that each table was written with. Only this number shows that a table has lost whole lines.
class TableManifest {
 public:
  // From the file that is made with the tables; may be called from any thread.
  static TableManifest Read();

  int RowsOf(std::string_view file) const;

 private:
  Json rows;
};

}  // namespace kestrune
