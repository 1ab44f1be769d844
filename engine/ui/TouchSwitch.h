#pragma once

#include <optional>

#include "engine/ui/TouchLock.h"

namespace kestrune {

// A lock for those who switch touches off in one place and on in another: the last call counts.
class TouchSwitch {
 public:
  bool IsEnabled() const { return !lock; }
  void SetEnabled(bool enable) {
    if (enable)
      lock.reset();
    else
      lock.emplace();
  }

 private:
  std::optional<TouchLock> lock;
};

}  // namespace kestrune
