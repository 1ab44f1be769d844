#include "engine/draw/Screenshot.h"

#include "engine/draw/DrawingSystem.h"
#include "engine/draw/Png.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Window.h"

namespace kestrune {

bool Screenshot::Write(const std::filesystem::path& path) {
  if (!Window::Current() || !DrawingSystem::Current()) return false;
  DrawingSystem::Current()->DrawFrame();
  return WritePng(path, Window::Current()->GetRenderer().ReadScreen());
}

}  // namespace kestrune
