/*
 * Finds the shown camera of each kind and converts points between world, viewport and pixels. All
 * conversions rest on View, which is worked out anew from the screen size and the camera's place
 * at each call.
 */
#include "engine/draw/Camera.h"

#include "engine/draw/Screen.h"
#include "engine/draw/Units.h"
#include "engine/scene/World.h"

namespace kestrune {

REGISTER(Camera);

namespace {

Ref<Camera> Find(bool forInterface) {
  for (Component* component : World::Get().AllOf<Camera>()) {
    auto* camera = static_cast<Camera*>(component);
    if (camera->ForInterface == forInterface && camera->object->IsShownInTree()) return camera;
  }
  return {};
}

}  // namespace

Ref<Camera> Camera::OfWorld() {
  return Find(false);
}
Ref<Camera> Camera::OfInterface() {
  return Find(true);
}

Rectangle Camera::View() const {
  const Vec2 screen = Screen::Size();
  // The world camera fixes the height and the interface camera the width. With Size 10 on 1920 by
  // 1080, the half width is about 17.8 and the half height comes back to 10.
  const float halfWidth = ForInterface ? ReferenceSize.x / UnitsPerWorldUnit / 2 : Size * screen.x / screen.y;
  const Vec2 half{halfWidth, halfWidth * screen.y / screen.x};
  const Vec2 center = object->WorldPosition();
  return {center - half, center + half};
}

// Points out of sight give values below 0 or above 1; nothing is clamped.
Vec2 Camera::WorldToViewport(Vec2 point) const {
  const Rectangle view = View();
  return {(point.x - view.min.x) / view.Size().x, (point.y - view.min.y) / view.Size().y};
}
Vec2 Camera::ViewportToWorld(Vec2 point) const {
  const Rectangle view = View();
  return view.min + Vec2{point.x * view.Size().x, point.y * view.Size().y};
}
Vec2 Camera::WorldToScreen(Vec2 point) const {
  const Vec2 share = WorldToViewport(point), screen = Screen::Size();
  return {share.x * screen.x, share.y * screen.y};
}
Vec2 Camera::ScreenToWorld(Vec2 point) const {
  const Vec2 screen = Screen::Size();
  return ViewportToWorld({point.x / screen.x, point.y / screen.y});
}

}  // namespace kestrune
