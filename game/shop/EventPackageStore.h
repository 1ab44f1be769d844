#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

// The shop's tab of chained packages.
class EventPackageStore : public Component {
  CONTENT(EventPackageStore);

 public:
  OPTIONAL_FIELD(std::vector<Ref<class StoreEventPackageItem>>, EventPackItems);

  void Initialize();
  void UpdateEventPackItems();
};

}  // namespace kestrune
