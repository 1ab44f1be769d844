#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// A marker at the edge of the screen that points at a totem out of sight.
class TotemIndicator : public Component {
  CONTENT(TotemIndicator);

 public:
  FIELD(Ref<class Rect>, Rt);
  // Points to the right until it is turned.
  FIELD(Ref<class Rect>, Rotator);
};

}  // namespace kestrune
