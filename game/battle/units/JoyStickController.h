#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/TouchHandler.h"

namespace kestrune {

// The area in which a touch brings up the stick. On the stage, a touch also switches automatic combat off.
class JoyStickController : public Component, public TouchHandler {
  CONTENT(JoyStickController);

 public:
  FIELD(Ref<class VirtualJoyStick>, JoyStick);

  void OnTouchDown(const Touch& touch) override;
  void OnTouchUp(const Touch& touch) override;
  void OnTap(const Touch& touch) override;
  void OnFrame() override;
  void OnHide() override;

 private:
  bool IsAway() const;

  static constexpr int NoFinger = -1;
  int finger = NoFinger;
  double touchedAt = 0;
  Vec2 fingerPlace;
};

}  // namespace kestrune
