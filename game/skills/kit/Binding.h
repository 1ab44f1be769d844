#pragma once

#include <vector>

#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

// Units that stand idle without their AI while a cast drags them about. Those that still live go free however the cast
// ends; the dead are left to their death.
class Binding {
 public:
  Binding() = default;
  Binding(const std::vector<SameUnit>& candidates, Skip skip);
  Binding(const Binding&) = delete;
  ~Binding() { Release(); }

  void Bind(Player& unit);
  void Release();
  // In the order of binding, also after the release.
  const std::vector<SameUnit>& Units() const { return units; }

 private:
  std::vector<SameUnit> units;
  std::vector<Finally> holds;
};

}  // namespace kestrune
