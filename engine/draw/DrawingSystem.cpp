#include "engine/draw/DrawingSystem.h"

#include "engine/draw/Camera.h"
#include "engine/draw/GlyphCache.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Window.h"

namespace kestrune {

DrawingSystem::DrawingSystem() {
  current = this;
}
DrawingSystem::~DrawingSystem() {
  current = nullptr;
}

void DrawingSystem::Update() {
  if (isResting || !Window::Current()) return;
  DrawFrame();
  Window::Current()->Present();
}

void DrawingSystem::DrawFrame() {
  GlyphCache::Tidy();
  const Ref<Camera> world = Camera::OfWorld(), interface = Camera::OfInterface();
  Window::Current()->GetRenderer().Begin(world ? world->Background.WithSaturation(world->Saturation)
                                               : Color{0, 0, 0, 1});
  if (world && world->IsEnabled()) Draw(*world, Layer::Ground, Layer::Signs);
  if (interface && interface->IsEnabled()) Draw(*interface, Layer::Interface, Layer::UpUi);
}

std::size_t DrawingSystem::BuildVertices() {
  GlyphCache::Tidy();
  std::size_t vertices = 0;
  const auto build = [&](Ref<Camera> camera, Layer first, Layer last) {
    if (!camera || !camera->IsEnabled()) return;
    painter.Clear();
    list.Draw(painter, first, last, camera->View());
    vertices += painter.Vertices().size();
  };
  build(Camera::OfWorld(), Layer::Ground, Layer::Signs);
  build(Camera::OfInterface(), Layer::Interface, Layer::UpUi);
  return vertices;
}

void DrawingSystem::Draw(const Camera& camera, Layer first, Layer last) {
  painter.Clear();
  const Rectangle view = camera.View();
  list.Draw(painter, first, last, view);
  Window::Current()->GetRenderer().Draw(painter, view, camera.Saturation);
}

}  // namespace kestrune
