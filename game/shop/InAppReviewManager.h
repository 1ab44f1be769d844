#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Asks the store for its review prompt. How often that is really shown is up to the store.
class InAppReviewManager : public Component {
  CONTENT(InAppReviewManager);

 public:
  void RequestReview();

 private:
  static Routine LaunchReview();
};

}  // namespace kestrune
