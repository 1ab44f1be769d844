#include "tours/Tour.h"

#include <fmt/format.h>

#include <map>

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/draw/Camera.h"
#include "engine/draw/DrawingSystem.h"
#include "engine/draw/Screenshot.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"

namespace kestrune {

namespace {

constexpr float FrameSeconds = 1.0f / 60;
// A walk that takes longer waits for something that does not come.
constexpr double LongestWalk = 1800;

std::map<std::string_view, Tour::Walk>& Walks() {
  static std::map<std::string_view, Tour::Walk> walks;
  return walks;
}

// Carries the routine of a walk.
class Walker : public Component {
  CONTENT(Walker);
};
REGISTER(Walker);

}  // namespace

Tour::Registration::Registration(std::string_view name, Walk walk) {
  Walks().emplace(name, walk);
}

bool Tour::Run(std::string_view word) {
  std::filesystem::create_directories(folder);
  for (const auto& [name, walk] : Walks())
    if (name.find(word) != std::string_view::npos) Run(name, walk);
  return Log::ErrorCount() == 0;
}

void Tour::Run(std::string_view name, Walk walk) {
  walkName = name;
  Random::Seed(1);
  World world;
  // Pictures are drawn when they are taken; in between nobody looks.
  DrawingSystem::Current()->SetResting(true);
  const Ref<Object> walker = Object::Make("walker");
  walker->Keep();
  const RoutineHandle walking = walker->Add<Walker>()->StartRoutine(walk(*this));
  while (!walking.IsDone() && Time::RealNow() < LongestWalk) world.Step(FrameSeconds);
  if (!walking.IsDone()) Log::Error("The walk {} does not end", name);
}

void Tour::Picture(std::string_view name) {
  const std::filesystem::path path = folder / fmt::format("{:03} {} {}.png", ++pictures, walkName, name);
  if (Screenshot::Write(path))
    fmt::print("{}\n", path.filename().string());
  else
    Log::Error("There is no picture {}", path.string());
}

Object* MakeScreen() {
  Object::Make("UICam")->Add<Camera>()->ForInterface = true;
  const Ref<Object> screen = Object::Make("Canvas");
  screen->Add<Canvas>();
  return screen.Get();
}

}  // namespace kestrune
