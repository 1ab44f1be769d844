#pragma once

#include <algorithm>
#include <vector>

#include "engine/base/Log.h"

namespace kestrune {

template <class T>
bool HasPlace(const std::vector<T>& list, int idx) {
  if (idx >= 0 && idx < int(list.size())) return true;
  Log::Warning("Index out of range: {}", idx);
  return false;
}

// The first entry with that number in the given field. Only numbers below the length of the list are looked for.
template <class T>
const T* FindData(const std::vector<T>& list, int idx, int T::* field) {
  if (!HasPlace(list, idx)) return nullptr;
  const auto found = std::ranges::find(list, idx, field);
  return found == list.end() ? nullptr : &*found;
}

}  // namespace kestrune
