#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The shop's tab of summon packages.
class SummonPackStore : public Component {
  CONTENT(SummonPackStore);

 public:
  void Initialize();
  // Scrolls to the package of a summon category.
  void ScrollTo(int category);
};

}  // namespace kestrune
