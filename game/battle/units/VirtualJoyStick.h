#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The stick on the screen: a ring with a knob. It appears under the finger and reports a direction, whose strength does
// not matter.
class VirtualJoyStick : public Component {
  CONTENT(VirtualJoyStick);

 public:
  FIELD(Ref<class Image>, imageBackground);
  FIELD(Ref<class Image>, imageController);
  FIELD(Ref<class WidgetGroup>, canvasGroup);
  // Reports no control, wherever the knob is.
  bool Locked = false;
  // It is appearing and takes no touches.
  bool Anim = false;

  float Horizontal() const { return Direction().x; }
  float Vertical() const { return Direction().y; }
  bool IsControlJoyStick() const { return !Locked && Direction() != Vec2(); }

  // Back to its rest at this height.
  void Init(float pos);
  void EnableJoyStickImage();
  void DisableJoyStickImage();
  void EnableJoystickWithAnim();

 private:
  Vec2 Direction() const { return touchPosition.Normalized(); }
  // The knob's offset; the rim is at 1.
  Vec2 touchPosition;
};

}  // namespace kestrune
