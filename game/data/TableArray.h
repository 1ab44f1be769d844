#pragma once

#include <algorithm>

namespace kestrune {

// The values of one array cell, as long as its table lives. A place beyond the end reads as zero, so that a cell that
// is too short harms nobody.
template <class T>
class TableArray {
 public:
  using value_type = T;
  using const_iterator = const T*;

  constexpr TableArray() = default;
  constexpr TableArray(const T* values, int count) : values(values), count(count) {}

  constexpr const T* begin() const { return values; }
  constexpr const T* end() const { return values + count; }
  constexpr int size() const { return count; }
  constexpr bool empty() const { return count == 0; }
  constexpr T operator[](int place) const { return place >= 0 && place < count ? values[place] : T{}; }
  constexpr TableArray First(int most) const { return {values, std::min(count, most)}; }

 private:
  const T* values = nullptr;
  int count = 0;
};

}  // namespace kestrune
