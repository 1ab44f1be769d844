#include "engine/ui/Button.h"

#include <cmath>

#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"

namespace kestrune {

REGISTER(Button);

Button::Button() {
  Rect::Of(*object);
}

Ref<class Image> Button::Image() const {
  return Get<class Image>();
}

void Button::Press() {
  const auto press = [this] {
    for (const MethodCall& call : Click) call.Run();
    OnClick();
  };
  AroundPress ? AroundPress(press) : press();
}

void Button::OnTouchDown(const Touch&) {
  if (Interactable) SetHeld(true);
}
void Button::OnTouchUp(const Touch&) {
  SetHeld(false);
}
void Button::OnTouchLeave(const Touch&) {
  SetHeld(false);
}
void Button::OnTap(const Touch&) {
  // From one release to the next, with none of another button in between.
  constexpr double DoubleTapSeconds = 0.35;
  static Ref<Object> last;
  const double now = Time::RealNow();
  if (!Interactable || (!TakesDoubleTaps && last == object && now - tappedAt < DoubleTapSeconds)) return;
  last = object;
  tappedAt = now;
  Press();
}
void Button::OnShow() {
  // Windows hide their rows to fill them anew. What is back within the same frame has not just appeared.
  if (Time::RealNow() > hiddenAt) shownSince = Time::RealNow();
}
void Button::OnHide() {
  hiddenAt = Time::RealNow();
  held = false;
  heldSince = -1;
}

void Button::SetHeld(bool nowHeld) {
  if (held == nowHeld) return;
  heldFrom = PressedShare();
  held = nowHeld;
  heldSince = Time::RealNow();
}

// 1 while it is held down. When it is let go it swings a little beyond its size.
float Button::PressedShare() const {
  if (heldSince < 0) return 0;
  const float seconds = float(Time::RealNow() - heldSince);
  if (held) return std::lerp(heldFrom, 1.0f, std::min(seconds / 0.06f, 1.0f));
  return seconds > 0.4f ? 0 : heldFrom * std::exp(-seconds * 12) * std::cos(seconds * 26);
}

void Button::Apply(DrawState& state) const {
  if (!Interactable && Fades) state.overlay = {0.62f, 0.58f, 0.66f, 0.6f};
  const float pressed = Springs ? PressedShare() : 0;
  if (pressed == 0) return;
  const Vec2 center = object->GetRect()->WorldArea().Center();
  const float scale = 1 - 0.07f * pressed;
  state.warp = state.warp * Transform2{scale, 0, 0, scale, center.x * (1 - scale), center.y * (1 - scale)};
}

}  // namespace kestrune
