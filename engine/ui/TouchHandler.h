#pragma once

#include "engine/base/Vector.h"
#include "engine/scene/Ref.h"

namespace kestrune {

class Camera;

// One finger on the screen.
struct Touch {
  int finger = 0;
  Vec2 screen;           // in pixels
  Vec2 position, start;  // in the world, as the camera sees it that shows the touched widget
  Vec2 way;              // since the last call
  Ref<class Camera> Camera;
  // It has left the place where it began, so it is no press any more.
  bool moved = false;
};

// Hears when a finger presses its object or something on it. All handlers on that object hear it; objects around it
// don't.
class TouchHandler {
 public:
  virtual ~TouchHandler() = default;

  virtual void OnTouchDown(const Touch&) {}
  // The finger went up, wherever it is by now, or a drag took it over.
  virtual void OnTouchUp(const Touch&) {}
  // The finger left the object while it was down.
  virtual void OnTouchLeave(const Touch&) {}
  // Went up where it went down.
  virtual void OnTap(const Touch&) {}
  // Pressing it once too often costs nothing. Hasty taps press it even if it has only just appeared, except for the
  // second half of a double tap.
  virtual bool IsHarmless() const { return false; }
};

// Follows a finger that moves after it went down on its object or something on it. The innermost one that wants the
// drag gets it.
class DragHandler {
 public:
  virtual ~DragHandler() = default;

  virtual bool WantsDrag(const Touch&) { return true; }
  virtual void OnDragStart(const Touch&) {}
  virtual void OnDrag(const Touch&) {}
  virtual void OnDragEnd(const Touch&) {}
  // A mouse wheel turned over it; true when it was of use.
  virtual bool OnWheel(Vec2) { return false; }
};

}  // namespace kestrune
