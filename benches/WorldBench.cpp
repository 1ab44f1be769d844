#include <fmt/format.h>

#include <cmath>
#include <memory>

#include "benches/Bench.h"
#include "engine/base/Random.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavMesh.h"
#include "engine/navigation/NavShape.h"
#include "engine/physics/Colliders.h"
#include "engine/scene/ContentFiles.h"
#include "engine/scene/World.h"
#include "engine/skeleton/Skeleton.h"

namespace kestrune {
namespace {

// Strolls about and thinks it over now and then.
class Stroller : public Component {
  CONTENT(Stroller);

 public:
  void OnShow() override { StartRoutine(Stroll()); }
  void OnFrame() override { seconds += Time::Delta(); }

 private:
  Routine Stroll() {
    for (;;) {
      const Vec2 way{Random::Between(-3.0f, 3.0f), Random::Between(-3.0f, 3.0f)};
      Get<NavAgent>()->SetDestination(Vec2(object->WorldPosition()) + way);
      co_await Seconds{Random::Between(0.5f, 1.5f)};
    }
  }
  float seconds = 0;
};
REGISTER(Stroller);

class Idler : public Component {
  CONTENT(Idler);

 public:
  void OnFrame() override { benchmark::DoNotOptimize(this); }
};
REGISTER(Idler);

void PutSkeleton() {
  std::string bones = R"("root": {})";
  std::string swing;
  for (int i = 1; i < 20; ++i) {
    bones +=
        fmt::format(R"(, "b{}": {{"in": "{}", "at": [10, 4]}})", i, i % 4 == 1 ? "root" : fmt::format("b{}", i - 1));
    swing += fmt::format(R"(, "b{}": {{"turn": "wave 10"}})", i);
  }
  ContentFiles::Put(
      "skeletons/Bench.json",
      fmt::format(R"({{"bones": {{{}}}, "slots": {{}}, "animations": {{"idle": {{"seconds": 1, "loop": true{}}}}}}})",
                  bones, swing));
}

// So many units on a field of their own, always with the same room for each. One world runs at a time.
double SecondsOfFrame(int count) {
  const float field = std::sqrt(float(count)) * 2;
  NavShape shape;
  shape.ground = {{{0, 0}, {field, 0}, {field, field}, {0, field}}};
  ContentFiles::Put("navigation/Bench.mesh", BuildNavMesh(shape));
  World world;
  const Ref<Object> map = Object::Make("map");
  map->Hide();
  map->Add<NavMesh>()->File = "Bench";
  map->Show();
  for (int i = 0; i < count; ++i) {
    const Ref<Object> unit = Object::Make("unit");
    unit->Hide();
    unit->SetLocalPosition({Random::Between(0.0f, field), Random::Between(0.0f, field)});
    unit->Add<CircleCollider>()->Layer = CollisionLayer::Body;
    unit->Add<NavAgent>();
    const Ref<Skeleton> skeleton = unit->Add<Skeleton>();
    skeleton->Data = SkeletonData::Find("Bench");
    skeleton->Animation = "idle";
    unit->Add<Stroller>();
    unit->Show();
  }
  constexpr float Frame = 1 / 60.0f;
  for (int i = 0; i < 60; ++i) world.Step(Frame);
  return Bench::Measure({[&] { world.Step(Frame); }});
}

BENCH(Crowds) {
  PutSkeleton();
  // In turns, since a machine warms up.
  double few = 0, many = 0;
  for (int i = 0; i < 5; ++i) {
    few += SecondsOfFrame(100) / 100;
    many += SecondsOfFrame(1000) / 1000;
  }
  Bench::Compare("a unit's share of a frame among 1,000, against among 100", many / 5, few / 5, 1.3);
  ContentFiles::RemovePut();
}

BENCH(HiddenObjects) {
  World world;
  const auto frame = [&] { world.Step(1 / 60.0f); };
  const Ref<Object> window = Object::Make("window");
  for (int i = 0; i < 50; ++i) Object::Make("shown")->Add<Idler>();
  const double empty = Bench::Measure({frame});
  for (int i = 0; i < 5000; ++i) Object::Make("hidden", window.Get())->Add<Idler>();
  world.Step(0);
  window->Hide();
  world.Step(0);
  Bench::Compare("a frame with 5,000 hidden objects, against without them", Bench::Measure({frame}), empty, 1.1);
}

}  // namespace
}  // namespace kestrune
