#pragma once

#include <cstdint>
#include <memory_resource>
#include <string_view>

#include "engine/scene/Enum.h"
#include "game/data/TableArray.h"

namespace kestrune {

// Reads the text of one table cell. False when the text is no such value.
bool ReadCell(std::string_view cell, int& value);
bool ReadCell(std::string_view cell, std::int64_t& value);
bool ReadCell(std::string_view cell, float& value);
bool ReadCell(std::string_view cell, double& value);
bool ReadCell(std::string_view cell, bool& value);

inline bool ReadCell(std::string_view cell, std::string_view& value) {
  value = cell;
  return true;
}

// By name in exact case, or by number.
template <NamedEnum E>
bool ReadCell(std::string_view cell, E& value) {
  if (const auto named = ParseEnum<E>(cell)) {
    value = *named;
    return true;
  }
  int number;
  if (!ReadCell(cell, number)) return false;
  value = E(number);
  return true;
}

// Takes the first value off the text of an array cell, "{1,2,3}"; the braces may be missing.
std::string_view TakeValue(std::string_view& cell);
// One empty value empties the whole array.
int CountValues(std::string_view cell);

template <class T>
bool ReadCell(std::string_view cell, TableArray<T>& array, std::pmr::memory_resource& memory) {
  const int count = CountValues(cell);
  T* values = static_cast<T*>(memory.allocate(count * sizeof(T), alignof(T)));
  array = {values, count};
  for (int i = 0; i < count; ++i)
    if (!ReadCell(TakeValue(cell), values[i])) return false;
  return true;
}

}  // namespace kestrune
