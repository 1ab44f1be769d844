#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace kestrune {

// Closes a gate of the navigation mesh while it is shown and enabled. Agents then look for another way, and nobody is
// pushed through.
class NavGate : public Component {
  CONTENT(NavGate);

 public:
  // Its name in the NavShape.
  FIELD(std::string, Gate);

  void OnShow() override { Apply(); }
  void OnHide() override { Apply(); }
  void OnEnabledChanged() override { Apply(); }
  void Apply();
};

}  // namespace kestrune
