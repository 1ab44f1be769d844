#include "engine/ui/Touches.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Window.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Rect.h"
#include "engine/ui/TouchTarget.h"

namespace kestrune {

namespace {

// Calls all handlers on the object. A call may hide or destroy anything.
template <class Handler, class Call>
void ForEachHandler(const Ref<Object>& object, Call&& call) {
  for (std::size_t i = 0; object && i < object->Components().size(); ++i) {
    Component* const component = object->Components()[i].get();
    if (auto* handler = dynamic_cast<Handler*>(component); handler && component->IsEnabled())
      Guarded(component, "touch", [&] { call(*handler); });
  }
}

bool IsShown(const Ref<Object>& object) {
  return object && object->IsShownInTree();
}

}  // namespace

Touches::Touches() {
  recentTaps = {};
  fingers.clear();
  newFingers.clear();
  oneFingerOnly = false;
}

void Touches::Update() {
  backPressed = false;
  newFingers.clear();
  for (const InputEvent& event : Input::Take()) Take(event);
  // IsTyping is all that tells when the player has put the keyboard away. What was typed before has been taken by now.
  if (const Ref<InputField> field = InputField::Active(); field && Window::Current() && !Window::IsTyping())
    field->Deactivate();
}

void Touches::AwaitPause(float beforeNew) {
  recentTaps.Outdate(beforeNew);
  // A second finger that is down already has not seen it either.
  for (Finger& finger : fingers) finger.taps &= RecentTaps::IsHarmless(finger.pressed);
}

Touches::Finger* Touches::Find(int number) {
  const auto found = std::ranges::find(fingers, number, &Finger::finger);
  return found == fingers.end() ? nullptr : &*found;
}

void Touches::Take(const InputEvent& event) {
  if (const Ref<InputField> field = InputField::Active(); field && field->TakeInput(event)) return;
  switch (event.kind) {
    case InputEvent::Kind::TouchDown: Begin(event); break;
    case InputEvent::Kind::TouchMove:
      if (Finger* finger = Find(event.finger)) Move(*finger, event.position);
      break;
    case InputEvent::Kind::TouchUp:
      if (Finger* finger = Find(event.finger)) {
        const Finger ended = *finger;
        std::erase_if(fingers, [&](const Finger& other) { return other.finger == event.finger; });
        End(ended, false);
      }
      break;
    case InputEvent::Kind::TouchLost:
      // The fingers that are down may never report their end.
      for (const Finger& finger : std::exchange(fingers, {})) End(finger, true);
      break;
    case InputEvent::Kind::Scroll: TurnWheel(event); break;
    case InputEvent::Kind::KeyDown: backPressed |= event.key == Key::Back; break;
    default: break;
  }
}

void Touches::Begin(const InputEvent& event) {
  if (Find(event.finger)) return;
  // An ignored finger still shows that a hand is there.
  if (oneFingerOnly && !fingers.empty()) {
    recentTaps.NotePlace(event.position);
    return;
  }
  const TouchTarget target = TouchTarget::Find(event.position);
  Finger finger;
  finger.finger = event.finger;
  finger.screen = event.position;
  finger.Camera = target.Camera ? target.Camera : Camera::OfInterface();
  if (finger.Camera) finger.position = finger.start = finger.Camera->ScreenToWorld(event.position);
  finger.isOnWidget = bool(target.Object);
  finger.dragged = target.Object;
  if (target.interactable) finger.pressed = HandlerAround<TouchHandler>(target.Object.Get());
  finger.taps = recentTaps.Take(finger.pressed, event.position);
  // Whoever grasps the stick means it, at any time.
  if (!finger.taps && !target.isBackdrop) finger.pressed = nullptr;
  // A tap beside the field ends the typing, but not the second half of a double tap on the field: that may come down
  // where the field was before its window rose above the keyboard.
  if (const Ref<InputField> field = InputField::Active(); field && finger.taps && field->object != finger.pressed)
    finger.leaves = field;
  fingers.push_back(finger);
  newFingers.push_back(finger);
  ForEachHandler<TouchHandler>(finger.pressed, [&](TouchHandler& handler) { handler.OnTouchDown(finger); });
}

void Touches::Move(Finger& moved, Vec2 screen) {
  if (!moved.Camera) return;
  const Vec2 position = moved.Camera->ScreenToWorld(screen);
  moved.way = position - moved.position;
  moved.position = position;
  moved.screen = screen;
  if (!moved.moved) {
    const float slack = Slack * Screen::PixelsPerUnit() * moved.Camera->View().Size().x / Screen::Size().x;
    if (Distance(position, moved.start) < slack) return;
    moved.moved = true;
    TryDrag(moved);
    return;
  }
  // Handlers may put down or lift fingers of their own, so they get a copy.
  const Finger finger = moved;
  if (IsShown(finger.dragged)) {
    ForEachHandler<DragHandler>(finger.dragged, [&](DragHandler& handler) { handler.OnDrag(finger); });
  } else if (IsShown(finger.pressed) && finger.pressed->GetRect()) {
    const bool isInside = finger.pressed->GetRect()->Contains(position);
    if (moved.isInside && !isInside) {
      moved.isInside = false;
      ForEachHandler<TouchHandler>(finger.pressed, [&](TouchHandler& handler) { handler.OnTouchLeave(finger); });
    }
  }
}

// The innermost object that wants to be dragged this way takes the finger over from what it pressed.
void Touches::TryDrag(Finger& moved) {
  Ref<Object> dragged = HandlerAround<DragHandler>(std::exchange(moved.dragged, nullptr).Get());
  const Finger finger = moved;
  while (dragged) {
    bool wanted = false;
    ForEachHandler<DragHandler>(dragged, [&](DragHandler& handler) { wanted |= handler.WantsDrag(finger); });
    if (wanted) break;
    dragged = dragged ? HandlerAround<DragHandler>(dragged->Parent()) : Ref<Object>();
  }
  if (!dragged) return;
  recentTaps.Forget(finger.pressed, dragged);
  moved.dragged = dragged;
  if (finger.pressed != dragged) {
    moved.pressed = nullptr;
    ForEachHandler<TouchHandler>(finger.pressed, [&](TouchHandler& handler) { handler.OnTouchUp(finger); });
  }
  ForEachHandler<DragHandler>(dragged, [&](DragHandler& handler) { handler.OnDragStart(finger); });
}

void Touches::End(Finger finger, bool lost) {
  recentTaps.NotePlace(finger.screen);
  const Ref<Object> dragged = finger.moved ? finger.dragged : Ref<Object>();
  // What lies under the finger now decides: something may have come over the button meanwhile.
  const bool taps = finger.taps && !lost && !dragged && IsShown(finger.pressed) &&
                    HandlerAround<TouchHandler>(TouchTarget::Find(finger.screen).Object.Get()) == finger.pressed;
  recentTaps.OnRelease(finger.taps && finger.pressed);
  // Typing ends only now, not when the finger went down: a window that has risen above the keyboard sinks then, maybe
  // from under the finger.
  if (finger.leaves && !lost) finger.leaves->Deactivate();
  ForEachHandler<TouchHandler>(finger.pressed, [&](TouchHandler& handler) { handler.OnTouchUp(finger); });
  if (taps) ForEachHandler<TouchHandler>(finger.pressed, [&](TouchHandler& handler) { handler.OnTap(finger); });
  ForEachHandler<DragHandler>(dragged, [&](DragHandler& handler) { handler.OnDragEnd(finger); });
}

void Touches::TurnWheel(const InputEvent& event) {
  const TouchTarget target = TouchTarget::Find(event.position);
  for (Ref<Object> over = HandlerAround<DragHandler>(target.Object.Get()); over;
       over = HandlerAround<DragHandler>(over->Parent())) {
    bool used = false;
    ForEachHandler<DragHandler>(over, [&](DragHandler& handler) { used |= handler.OnWheel(event.way); });
    if (used) return;
  }
}

}  // namespace kestrune
