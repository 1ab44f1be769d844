/*
 * Plays a touch as input events: down at the widget's middle, ten moves a frame apart, then up. A
 * zero way makes it a tap.
 */
#include "tours/Finger.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Input.h"
#include "engine/ui/Rect.h"

namespace kestrune {

Routine Finger::Drag(Ref<Object> widget, Vec2 way) {
  constexpr int Steps = 10;
  const Vec2 start = Camera::OfInterface()->WorldToScreen(Rect::Of(*widget).WorldArea().Center());
  Input::Add({.kind = InputEvent::Kind::TouchDown, .position = start});
  for (int step = 1; step <= Steps; ++step) {
    co_await NextFrame{};
    Input::Add({.kind = InputEvent::Kind::TouchMove, .position = start + way * (float(step) / Steps)});
  }
  Input::Add({.kind = InputEvent::Kind::TouchUp, .position = start + way});
  // Lets a frame pass with the release before the caller goes on.
  co_await NextFrame{};
}

}  // namespace kestrune
