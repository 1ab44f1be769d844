#pragma once

#include <string_view>
#include <vector>

#include "game/data/TableType.h"

namespace kestrune {

struct RecordInfo;

// What is known of a table before it is read.
struct DesignTable {
  std::string_view file;
  TableType type;
  const RecordInfo* record;

  static const std::vector<DesignTable>& All();
  // Null for an unknown file.
  static const DesignTable* Find(std::string_view file);
};

}  // namespace kestrune
