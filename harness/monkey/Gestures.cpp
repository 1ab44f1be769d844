#include "harness/monkey/Gestures.h"

#include "harness/monkey/Phone.h"

namespace kestrune::Gestures {

namespace {

using Kind = InputEvent::Kind;

void Send(Phone& phone, InputEvent event) {
  if (phone.IsRunning()) Input::Add(std::move(event));
  phone.Step();
}

}  // namespace

void Tap(Phone& phone, Vec2 screen, float heldSeconds) {
  Send(phone, {.kind = Kind::TouchDown, .position = screen});
  phone.Wait(heldSeconds);
  Send(phone, {.kind = Kind::TouchUp, .position = screen});
}

void Drag(Phone& phone, Vec2 from, Vec2 to, float heldSeconds) {
  constexpr int Steps = 5;
  Send(phone, {.kind = Kind::TouchDown, .position = from});
  for (int step = 1; step <= Steps; ++step)
    Send(phone, {.kind = Kind::TouchMove, .position = from + (to - from) * (float(step) / Steps)});
  phone.Wait(heldSeconds);
  Send(phone, {.kind = Kind::TouchUp, .position = to});
}

void PressKey(Phone& phone, Key key) {
  Send(phone, {.kind = Kind::KeyDown, .key = key});
}

void Type(Phone& phone, std::string text) {
  Send(phone, {.kind = Kind::Text, .text = std::move(text)});
}

}  // namespace kestrune::Gestures
