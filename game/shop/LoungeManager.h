#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Starts the community lounge, when the deployment names one.
class LoungeManager : public Component {
  CONTENT(LoungeManager);

 public:
  void OnStart() override;
};

}  // namespace kestrune
