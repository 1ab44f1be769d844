#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace kestrune {

// The stick on the screen: a ring with a knob. It appears under the finger and reports a direction; how far the knob is
// pushed does not matter.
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
  // A tap in its area that steered nothing, with its place in pixels.
  Event<Vec2> OnTap;

  float Horizontal() const { return touchPosition.Normalized().x; }
  float Vertical() const { return touchPosition.Normalized().y; }
  bool IsControlJoyStick() const { return !Locked && touchPosition.Normalized() != Vec2(); }

  // Hides the stick, and puts it back to its rest at this height.
  void Init(float pos);
  void EnableJoyStickImage();
  void DisableJoyStickImage();
  void EnableJoystickWithAnim();

  // --- Touched at a place of the interface.
  void Press(Vec2 place);
  void Drag(Vec2 place);
  void Release();

 private:
  // The knob's offset; the rim is at 1.
  Vec2 touchPosition;
};

}  // namespace kestrune
