#pragma once

#include <algorithm>
#include <array>
#include <cstdint>
#include <vector>

namespace kestrune {

// Which values of an enumeration are marked as changed, in the order of their first marking. Each mark remembers the
// moment of its last change, so that an upload takes away only the marks whose changes it has carried.
template <class Type, Type first, Type last>
class ChangeMarks {
 public:
  using Moment = std::uint64_t;

  void Add(Type type) {
    if (type < first || type > last) return;
    Moment& changed = changedAt[IndexOf(type)];
    if (changed == 0) order[count++] = type;
    changed = lastMarkedAt[IndexOf(type)] = ++now;
  }

  bool IsEmpty() const { return count == 0; }
  bool Contains(Type type) const { return std::count(order.begin(), order.begin() + count, type); }
  std::vector<Type> List() const { return {order.begin(), order.begin() + count}; }

  Moment Now() const { return now; }
  // Also true when the mark has been cleared since.
  bool WasMarkedSince(Type type, Moment moment) const { return lastMarkedAt[IndexOf(type)] > moment; }
  // What has changed again since then stays marked.
  void ClearUpTo(Moment moment) {
    for (Moment& changed : changedAt)
      if (changed <= moment) changed = 0;
    const auto isCleared = [this](Type type) { return changedAt[IndexOf(type)] == 0; };
    count = int(std::remove_if(order.begin(), order.begin() + count, isCleared) - order.begin());
  }
  void Clear() { ClearUpTo(now); }

 private:
  static constexpr int IndexOf(Type type) { return int(type) - int(first); }
  static constexpr int size = int(last) - int(first) + 1;

  std::array<Moment, size> changedAt{}, lastMarkedAt{};
  std::array<Type, size> order{};
  int count = 0;
  Moment now = 0;
};

}  // namespace kestrune
