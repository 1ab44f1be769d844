/*
 * Composes a picture from two cameras, the world's first and then the interface's, and sends it to
 * the renderer. Update skips the sending when the picture equals the one presented last and
 * neither window nor pages ask for a new one. Compose fills next, Send reads it, and a swap after
 * Present makes it shown.
 */
#include "engine/draw/DrawingSystem.h"

#include <cstring>
#include <utility>

#include "engine/draw/Camera.h"
#include "engine/draw/GlyphCache.h"
#include "engine/draw/Pages.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Window.h"

namespace kestrune {

namespace {

template <class T>
bool HaveSameBytes(const std::vector<T>& a, const std::vector<T>& b) {
  // The size is compared first, so memcmp never reads beyond the shorter one; empty vectors may
  // have a null data().
  return a.size() == b.size() && (a.empty() || std::memcmp(a.data(), b.data(), a.size() * sizeof(T)) == 0);
}

}  // namespace

DrawingSystem::DrawingSystem() {
  current = this;
}
DrawingSystem::~DrawingSystem() {
  current = nullptr;
}

bool DrawingSystem::Shot::operator==(const Shot& other) const {
  return view.min == other.view.min && view.max == other.view.max && saturation == other.saturation &&
         HaveSameBytes(painter.Vertices(), other.painter.Vertices()) &&
         HaveSameBytes(painter.Triangles(), other.painter.Triangles());
}

void DrawingSystem::Update() {
  Window* const window = Window::Current();
  if (isResting || !window) return;
  Compose();
  // New letters may be painted where others were: then the picture has changed, though the vertices have not.
  if (!window->NeedsPicture() && !Pages::HavePaint() && next == shown) return window->GetRenderer().LoadAhead();
  Send();
  window->Present();
  // The old picture becomes next, where Compose clears and refills it. DrawFrame doesn't swap, so
  // Update still compares with what was presented.
  std::swap(next, shown);
}

void DrawingSystem::DrawFrame() {
  Compose();
  Send();
}

std::size_t DrawingSystem::BuildVertices() {
  Compose();
  return next.shots[0].painter.Vertices().size() + next.shots[1].painter.Vertices().size();
}

void DrawingSystem::Compose() {
  // This must come before any drawing: it may throw out glyphs whose places the vertices would
  // refer to.
  GlyphCache::Tidy();
  const auto take = [this](Shot& shot, const Ref<Camera>& camera, Layer first, Layer last) {
    shot.painter.Clear();
    shot.view = {};
    shot.saturation = 1;
    // The shot was cleared above, so a missing or disabled camera leaves an empty one and not the
    // last picture.
    if (!camera || !camera->IsEnabled()) return;
    shot.view = camera->View();
    shot.saturation = camera->Saturation;
    list.Draw(shot.painter, first, last, shot.view);
  };
  const Ref<Camera> world = Camera::OfWorld();
  next.background = world ? world->Background.WithSaturation(world->Saturation) : Color{0, 0, 0, 1};
  take(next.shots[0], world, Layer::Ground, Layer::Signs);
  take(next.shots[1], Camera::OfInterface(), Layer::Interface, Layer::UpUi);
}

void DrawingSystem::Send() {
  Renderer& renderer = Window::Current()->GetRenderer();
  renderer.Begin(next.background);
  for (const Shot& shot : next.shots) renderer.Draw(shot.painter, shot.view, shot.saturation);
}

}  // namespace kestrune
