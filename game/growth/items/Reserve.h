#pragma once

#include <algorithm>
#include <map>
#include <vector>

#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/state/SaveManager.h"

namespace kestrune {

// Jewels and sword runes are held as counts by their id. A count may be 0.

// The rows of what is held, ordered by a key, then by id. Ids that the table lacks are left out.
template <class Row, class Key>
std::vector<const Row*> HeldRows(const std::map<int, int>& counts, Key key) {
  std::vector<const Row*> rows;
  for (const auto& [id, count] : counts)
    if (const Row* row = count > 0 ? Root::Instance()->GameData->GetTableDataByID<Row>(id) : nullptr)
      rows.push_back(row);
  std::ranges::sort(rows, {}, [&key](const Row* row) { return std::pair(key(row), row->ID); });
  return rows;
}

inline int CopiesOf(const std::map<int, int>& counts, int id) {
  const auto found = counts.find(id);
  return found == counts.end() ? 0 : found->second;
}

// False when none is held.
inline bool TakeCopy(std::map<int, int>& counts, int id, UserData::DataType topic) {
  const int held = CopiesOf(counts, id);
  if (held > 0) SaveManager::SetDictionaryValue(counts, id, held - 1, topic);
  return held > 0;
}

}  // namespace kestrune
