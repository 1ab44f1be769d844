#pragma once

#include "engine/base/Vector.h"
#include "engine/scene/Component.h"
#include "engine/scene/Ref.h"

namespace kestrune {

class Camera;

// What lies topmost under a place of the screen and takes touches: images, and whatever handles touches itself.
struct TouchTarget {
  Ref<class Object> Object;
  // The one that shows it.
  Ref<class Camera> Camera;
  // A group around it may have switched it off: it still keeps touches from what lies below.
  bool interactable = true;
  // It lies below the rest of the interface, on a canvas of negative order, such as the stick's pad.
  bool isBackdrop = false;

  // Nothing when no widget is there. With locks on, only what ignores them can be touched.
  static TouchTarget Find(Vec2 screen);
};

// The object itself or the nearest one around it that has such a handler.
template <class Handler>
Ref<Object> HandlerAround(Object* from) {
  for (Object* object = from; object; object = object->Parent())
    for (const auto& component : object->Components())
      if (component->IsEnabled() && dynamic_cast<Handler*>(component.get())) return object;
  return {};
}

}  // namespace kestrune
