// Shows what a template looks like: picture TEMPLATE FILE.png [WIDTH HEIGHT]

#include <fmt/format.h>

#include <cstdlib>

#include "engine/base/Log.h"
#include "engine/base/Tasks.h"
#include "engine/device/Device.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screenshot.h"
#include "engine/draw/Window.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/LabelLocalizer.h"
#include "game/data/GameData.h"

using namespace kestrune;

// Makes the template on a canvas, lets the world run for one second and saves what is seen.
// Returns 2 for a wrong call, and 1 when the window, the template or the picture fails or an error
// was logged.
int main(int argc, char** argv) {
  if (argc != 3 && argc != 5) {
    fmt::print(stderr, "usage: picture TEMPLATE FILE.png [WIDTH HEIGHT]\n");
    return 2;
  }
  Device::WorkUnseen();
  // Width and height come together or not at all; without them the reference size holds.
  const Vec2 size = argc == 5 ? Vec2{float(std::atoi(argv[3])), float(std::atoi(argv[4]))} : ReferenceSize;
  World world;
  const auto window = Window::Open("picture", size);
  if (!window) return 1;

  const int english = 10;
  GameData data(english);
  const Task<> load = data.LoadAllData(0);
  while (!load.IsDone()) Tasks::Pump();
  // The function refers to `data`, which must therefore live as long as labels ask for texts.
  LabelLocalizer::TextOf = [&data](int key) { return std::string(data.LocalizedText(key)); };

  const Ref<Camera> camera = Object::Make("Camera")->Add<Camera>();
  camera->ForInterface = true;
  const Ref<Object> canvas = Object::Make("Canvas");
  canvas->Add<Canvas>();
  // What the check finds is only logged: the picture is still made, but the exit value becomes 1.
  for (const std::string& error : Template::Check(argv[1])) Log::Error("{}", error);
  const Ref<Template> found = Template::Find(argv[1]);
  if (!found) return 1;
  // Windows are saved hidden.
  found->Make(canvas.Get())->Show();
  // Long enough for what opens with a movement.
  for (int i = 0; i < 60; ++i) world.Step(1 / 60.0f);
  return Screenshot::Write(argv[2]) && Log::ErrorCount() == 0 ? 0 : 1;
}
