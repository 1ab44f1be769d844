#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The shop's tab of costumes.
class CustomStore : public Component {
  CONTENT(CustomStore);

 public:
  void Initialize();
};

}  // namespace kestrune
