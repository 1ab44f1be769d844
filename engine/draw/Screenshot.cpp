/*
 * Takes screenshots by drawing a fresh frame and reading it back at once; when that yields no
 * pixels, no file is written.
 */
#include "engine/draw/Screenshot.h"

#include "engine/draw/DrawingSystem.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Window.h"

namespace kestrune {

Pixels Screenshot::Take() {
  if (!Window::Current() || !DrawingSystem::Current()) return {};
  DrawingSystem::Current()->DrawFrame();
  return Window::Current()->GetRenderer().ReadScreen();
}

bool Screenshot::Write(const std::filesystem::path& path) {
  const Pixels pixels = Take();
  return !pixels.colors.empty() && WritePng(path, pixels);
}

}  // namespace kestrune
