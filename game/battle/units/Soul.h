#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace kestrune {

// Flies to its target, faster and faster.
class Soul : public Component {
  CONTENT(Soul);

 public:
  FIELD(float, MoveSpeed, 24);

  void SetTarget(Ref<Object> goal, Action completeAction);
  void SetAim(Vec3 position);

  void OnHide() override { isSent = false; }
  void OnFrame() override;

 private:
  Ref<Object> target;
  Action CompleteAction;
  float accel = 0;
  bool isSent = false;
};

}  // namespace kestrune
