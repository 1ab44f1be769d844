#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Asks the store for its review prompt.
class InAppReviewManager : public Component {
  CONTENT(InAppReviewManager);

 public:
  void RequestReview();
};

}  // namespace kestrune
