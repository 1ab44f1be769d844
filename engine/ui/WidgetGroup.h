#pragma once

#include "engine/draw/DrawScope.h"

namespace kestrune {

// Fades everything below its object, switches it off, or lets touches through it: three independent values.
class WidgetGroup : public DrawScope {
  CONTENT(WidgetGroup);

 public:
  FIELD(float, Opacity, 1);
  FIELD(bool, Interactable, true);
  FIELD(bool, BlocksTouches, true);
  // Can be touched while a TouchLock holds everything else.
  FIELD(bool, IgnoresLocks, false);

  void Apply(DrawState& state) const override;
};

// Shows only what lies inside its rectangle, which must stand upright.
class Mask : public DrawScope {
  CONTENT(Mask);

 public:
  void Apply(DrawState& state) const override;
};

}  // namespace kestrune
