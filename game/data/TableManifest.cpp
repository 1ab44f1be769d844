#include "game/data/TableManifest.h"

#include <algorithm>

#include "game/data/DataFiles.h"

namespace kestrune {

TableManifest TableManifest::Read() {
  constexpr std::string_view name = "TableManifest";
  TableManifest manifest;
  manifest.rows = Json::Parse(DataFiles::Read(name).value_or("")).value_or(Json());
  // An update without a manifest of its own may have made a table shorter, but not empty.
  if (!DataFiles::IsDownloaded(name))
    for (auto& [file, count] : manifest.rows.Members())
      if (DataFiles::IsDownloaded(file)) count = std::min(count.AsNumber(0), 1);
  return manifest;
}

int TableManifest::RowsOf(std::string_view file) const {
  return rows[file].AsNumber(0);
}

}  // namespace kestrune
