#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace kestrune {

// The hand that flies to a button that has just opened.
class NavigatorHand : public Component {
  CONTENT(NavigatorHand);

 public:
  FIELD(Ref<Object>, Light);

  void ActivateHand();
  void DeactivateHand();
  void MoveTo(Vec3 position, float moveTime, Action action);
};

}  // namespace kestrune
