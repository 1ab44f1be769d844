#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Tells the analytics service what happens.
class AnalyticsManager : public Component {
  CONTENT(AnalyticsManager);
};

}  // namespace kestrune
