#include <gtest/gtest.h>

#include <thread>

#include "engine/scene/ContentFiles.h"
#include "engine/scene/SceneLoad.h"
#include "engine/scene/World.h"

namespace kestrune {
namespace {

TEST(SceneLoad, ReplacesTheSceneWhenAllowedAndKeepsWhatIsMarked) {
  World world;
  ContentFiles::Put("templates/Scene/Field.json", R"({"name":"Field"})");
  Object::Make("Old");
  Object::Make("Root")->Keep();
  const auto names = [&] {
    std::string all;
    for (const Object* root : world.Roots()) all += root->Name + " ";
    return all;
  };

  SceneLoad load = SceneLoad::Begin("Field");
  std::string seen;
  load.OnCompleted([&] { seen = names(); });
  while (load.Progress() < 0.9f) {
    world.Step(0.01f);
    std::this_thread::yield();
  }
  world.Step(0.01f);
  EXPECT_EQ(names(), "Old Root ");
  load.AllowActivation();
  world.Step(0.01f);
  EXPECT_TRUE(load.IsDone());
  EXPECT_EQ(seen, "Root Field ");
  ContentFiles::RemovePut();
}

}  // namespace
}  // namespace kestrune
