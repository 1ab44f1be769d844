// Shows how a template of the world moves, as a strip of pictures: film TEMPLATE FILE.png [SECONDS [HEIGHT]]

#include <fmt/format.h>

#include <algorithm>
#include <cstdlib>

#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/draw/Camera.h"
#include "engine/draw/DrawingSystem.h"
#include "engine/draw/Png.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Window.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"

using namespace kestrune;

namespace {

constexpr int Columns = 6, Rows = 2, Side = 240;

}  // namespace

int main(int argc, char** argv) {
  if (argc < 3) {
    fmt::print(stderr, "usage: film TEMPLATE FILE.png [SECONDS [HEIGHT]]\n");
    return 2;
  }
  Device::WorkUnseen();
  const float seconds = argc > 3 ? float(std::atof(argv[3])) : 1, height = argc > 4 ? float(std::atof(argv[4])) : 6;
  World world;
  const auto window = Window::Open("film", {Side, Side});
  if (!window) return 1;
  const Ref<Camera> camera = Object::Make("camera")->Add<Camera>();
  // Half of HEIGHT: the default of 6 gives a Size of 3.
  camera->Size = height / 2;
  camera->Background = {0.36f, 0.5f, 0.33f, 1};

  // These errors do not stop the film. The strip is still written if the template is found, but
  // the exit code is then 1.
  for (const std::string& error : Template::Check(argv[1])) Log::Error("{}", error);
  const Ref<Template> found = Template::Find(argv[1]);
  if (!found) return 1;
  found->Make();

  // Sixty frames a second, as in the game; the strip takes some of them.
  constexpr int Count = Columns * Rows;
  Pixels strip{Columns * Side, Rows * Side, std::vector<std::uint32_t>(std::size_t(Count) * Side * Side)};
  int frame = 0;
  for (int cell = 0; cell < Count; ++cell) {
    // The frame count runs on from cell to cell, so each picture only adds the steps since the
    // last one. With one second, the pictures follow steps 1, 6, 11 and so on up to 56. The 1
    // gives the template a step before its first picture.
    for (const int until = 1 + int(seconds * 60 * float(cell) / Count); frame < until; ++frame) world.Step(1 / 60.0f);
    DrawingSystem::Current()->DrawFrame();
    const Pixels picture = window->GetRenderer().ReadScreen();
    // Copies row by row, as a row of the strip spans six pictures. Cell 7 is the second picture of
    // the second line, so its first pixel goes to (240 * 6 + 1) * 240 = 345840.
    for (int row = 0; row < Side; ++row)
      std::copy_n(&picture.colors[row * Side], Side,
                  &strip.colors[((cell / Columns * Side + row) * Columns + cell % Columns) * Side]);
  }
  return WritePng(argv[2], strip) && Log::ErrorCount() == 0 ? 0 : 1;
}
