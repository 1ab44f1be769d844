#pragma once

#include "engine/base/Vector.h"
#include "engine/scene/Ref.h"

namespace kestrune {

class Camera;
class Object;

// What lies topmost under a place of the screen and takes touches: images, and whatever handles touches itself.
struct TouchTarget {
  Ref<class Object> Object;
  // The one that shows it.
  Ref<class Camera> Camera;
  // A group around it may have switched it off: it still keeps touches from what lies below.
  bool interactable = true;

  // Nothing when no widget is there. With locks on, only what ignores them can be touched.
  static TouchTarget Find(Vec2 screen);
};

}  // namespace kestrune
