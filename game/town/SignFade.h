#pragma once

#include "engine/draw/DrawScope.h"

namespace kestrune {

// Fades the sign of a building while the view carries it under the buttons of the main screen.
class SignFade : public DrawScope {
  CONTENT(SignFade);

 public:
  void Apply(DrawState& state) const override;
};

}  // namespace kestrune
