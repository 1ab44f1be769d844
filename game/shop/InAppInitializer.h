#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace kestrune {

// Starts the platform's gaming services, on which the store builds. A failure is of no consequence.
class InAppInitializer : public Component {
  CONTENT(InAppInitializer);

 public:
  FIELD(std::string, environment, "production");

  void OnCreate() override;
};

}  // namespace kestrune
