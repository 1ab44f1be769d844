#pragma once

#include <utility>

namespace kestrune {

// While any of these lives, nothing can be touched but groups that ignore locks, such as dialogs.
class TouchLock {
 public:
  TouchLock() : holds(true) { ++count; }
  TouchLock(TouchLock&& other) noexcept : holds(std::exchange(other.holds, false)) {}
  TouchLock& operator=(TouchLock&& other) noexcept {
    std::swap(holds, other.holds);
    return *this;
  }
  ~TouchLock() { count -= holds; }

  static bool IsOn() { return count > 0; }

 private:
  static inline int count = 0;
  bool holds;
};

}  // namespace kestrune
