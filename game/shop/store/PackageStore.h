#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The shop's tab of daily, weekly and monthly packages.
class PackageStore : public Component {
  CONTENT(PackageStore);

 public:
  void Initialize();
};

}  // namespace kestrune
