#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Lets the button on its object answer that there is nothing behind it yet.
class AlertCommingSoon : public Component {
  CONTENT(AlertCommingSoon);

 public:
  void OnCreate() override;
};

}  // namespace kestrune
