#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

// The shop's tab of summon packages: three chains each for coworkers, skills and relics.
class SummonPackStore : public Component {
  CONTENT(SummonPackStore);

 public:
  FIELD(Ref<class ScrollView>, Scroll);
  FIELD(std::vector<Ref<class StoreEventPackageItem>>, EventPackItems);

  void Initialize();
  // Scrolls to the packages of a summon category.
  void ScrollTo(int category);
  void ScrollTo(class Rect& target);
};

}  // namespace kestrune
