#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

struct FusionRune;

// Shows the rune that a fusion has raised.
class SwordRuneFusionResult : public Component {
  CONTENT(SwordRuneFusionResult);

 public:
  void Activate(const FusionRune& rune);
};

}  // namespace kestrune
