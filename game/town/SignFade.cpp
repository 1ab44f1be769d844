#include "game/town/SignFade.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"

namespace kestrune {

REGISTER(SignFade);

namespace {

// How near to the screen's edges the middle of a sign may come, in units of the layout. Buttons stand along the bottom
// and in both upper corners.
constexpr float Bottom = 300, CornerHeight = 345, CornerWidth = 220, FadeDistance = 40;

}  // namespace

void SignFade::Apply(DrawState& state) const {
  const Ref<Camera> camera = Camera::OfWorld();
  if (!camera) return;
  const float pixelsPerUnit = Screen::PixelsPerUnit();
  const Vec2 screen = Screen::Size() / pixelsPerUnit,
             position = camera->WorldToScreen(object->WorldPosition()) / pixelsPerUnit;
  const float fromSide = std::min(position.x, screen.x - position.x);
  const float fromCorner = std::max(fromSide - CornerWidth, screen.y - position.y - CornerHeight);
  const float room = std::min(fromCorner, position.y - Bottom);
  state.opacity *= std::clamp(room / FadeDistance, 0.0f, 1.0f);
}

}  // namespace kestrune
