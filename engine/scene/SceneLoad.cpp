#include "engine/scene/SceneLoad.h"

#include <algorithm>

#include "engine/scene/Guard.h"

namespace kestrune {

SceneLoad SceneLoad::Begin(std::string name) {
  SceneLoad load;
  load.state->loading = Template::Load("Scene/" + name);
  load.state->name = std::move(name);
  SceneSwitch::waiting.push_back(load.state);
  return load;
}

float SceneLoad::Progress() const {
  return state->isDone ? 1 : state->loading.IsDone() ? 0.9f : 0.5f;
}

void SceneSwitch::Update() {
  for (const auto& scene : std::vector(waiting))
    if (scene->isAllowed && scene->loading.IsDone()) TakeOver(*scene);
  std::erase_if(waiting, [](const auto& scene) { return scene->isDone; });
}

void SceneSwitch::TakeOver(SceneLoad::State& scene) {
  World& world = World::Get();
  // The old scene is gone before the new one begins, so that its static instances are free.
  for (Object* root : std::vector(world.Roots()))
    if (!root->IsKept()) root->Destroy();
  world.DestroyDoomed();
  if (const Ref<Template> made = scene.loading.Result()) made->Make();
  scene.isDone = true;
  for (const auto& action : scene.completed) Guarded(nullptr, "scene load", action);
}

}  // namespace kestrune
