#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

class Collider;

// Says what the world camera shows. Among those that are shown and enabled, the one with the highest priority leads it;
// when the lead changes, the picture glides from the one to the other. Without any, the camera stays where it is.
// All of this keeps to real time.
class VirtualCamera : public Component {
  CONTENT(VirtualCamera);

 public:
  FIELD(int, Priority, 10);
  // Half the height of the view, in world units.
  FIELD(float, Size, 10);
  // The camera follows this object. It stands still while the object is in the dead zone, a share of the screen around
  // the middle.
  OPTIONAL_FIELD(Ref<Object>, Follow);
  FIELD(Vec2, DeadZone);
  // From the followed object to the point that is looked at.
  FIELD(Vec2, Offset);
  // Nothing outside the box around this shape gets into sight.
  OPTIONAL_FIELD(Ref<class Collider>, Confiner);
  // How hard the view shakes, until this is set back to 0.
  FIELD(float, Noise, 0);
  // The seconds that the picture takes to come here from another virtual camera.
  FIELD(float, BlendSeconds, 0.6f);

  void OnShow() override { hasFollowed = false; }

 private:
  friend class CameraRig;

  // Moves its object on to where the picture has to be.
  void MoveOn(float seconds, float widthPerHeight);

  bool hasFollowed = false;
};

}  // namespace kestrune
