#pragma once

#include "engine/scene/Object.h"

namespace kestrune {

// The new dot of a button takes the place of its red one, whose rule is then not asked.
template <class Rule>
void ShowDots(Object& newDot, bool isNew, Object& redDot, Rule rule) {
  newDot.SetShown(isNew);
  redDot.SetShown(!isNew && rule());
}

}  // namespace kestrune
