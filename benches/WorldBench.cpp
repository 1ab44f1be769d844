#include <fmt/format.h>

#include <cmath>
#include <memory>

#include "benches/Bench.h"
#include "engine/base/Random.h"
#include "engine/draw/DrawList.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavMesh.h"
#include "engine/navigation/NavShape.h"
#include "engine/physics/Colliders.h"
#include "engine/scene/ContentFiles.h"
#include "engine/scene/World.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/LinearLayout.h"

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

// Counts how often the engine calls it.
class Visited : public Drawable {
  CONTENT(Visited);

 public:
  static inline int visits = 0;
  void OnFrame() override { ++visits; }
  void OnLateFrame() override { ++visits; }
  void Draw(Painter&) override { ++visits; }
  Rectangle Bounds() const override { return ++visits, Painter::Everywhere; }
};
REGISTER(Visited);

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
  Bench::Compare("a unit's share of a frame among 1,000, against among 100", many / 5, few / 5, 2);
  ContentFiles::RemovePut();
}

BENCH(Posing) {
  constexpr int Count = 200;
  PutSkeleton();
  World world;
  std::vector<Ref<Skeleton>> figures;
  for (int i = 0; i < Count; ++i) {
    figures.push_back(Object::Make("figure")->Add<Skeleton>());
    figures.back()->SetData(SkeletonData::Find("Bench"));
    figures.back()->Set("idle", true);
  }
  Painter painter;
  const auto pose = [&] {
    world.Step(1 / 60.0f);
    for (const Ref<Skeleton>& figure : figures) figure->Draw(painter);
  };

  // For each bone: its turn between two keys, its own transform, and that of its parent before it.
  const std::vector<SkeletonData::Bone>& bones = SkeletonData::Find("Bench")->bones;
  std::vector<Transform2> placed(Count * bones.size());
  const std::vector<Vec2> keys(bones.size(), {-10, 10});
  float share = 0;
  const auto bare = [&] {
    share = std::fmod(share + 1 / 60.0f, 1.0f);
    for (Transform2* figure = placed.data(); figure < placed.data() + placed.size(); figure += bones.size())
      for (std::size_t i = 0; i < bones.size(); ++i) {
        const Transform2 own = Transform2::Make({10, 4}, keys[i].x + (keys[i].y - keys[i].x) * share, {1, 1});
        figure[i] = bones[i].parent < 0 ? own : figure[bones[i].parent] * own;
      }
    benchmark::DoNotOptimize(placed.data());
    benchmark::ClobberMemory();
  };
  Bench::Compare("posing 200 figures of 20 bones, against the bare arithmetic", {pose}, {bare}, 2.6);
  ContentFiles::RemovePut();
}

BENCH(HiddenWidgets) {
  World world;
  const Ref<Object> screen = Object::Make("screen");
  screen->Add<Canvas>();
  for (int i = 0; i < 50; ++i) Object::Make("shown", screen.Get())->Add<ColorArea>();
  const Ref<Object> dot = screen->Child(0);
  DrawList list;
  Painter painter;
  // Something blinks, so that the drawing order has to be found anew each time.
  const auto frame = [&] {
    dot->SetShown(!dot->IsShown());
    world.Step(1 / 60.0f);
    painter.Clear();
    list.Draw(painter, Layer::Interface, Layer::UpUi, Painter::Everywhere);
  };
  const double without = Bench::Measure({frame});

  const Ref<Object> window = Object::Make("window", screen.Get());
  window->Add<ColumnLayout>();
  for (int i = 0; i < 5000; ++i) {
    const Ref<Object> row = Object::Make("row", window.Get());
    row->Add<Label>()->SetText("hidden");
    row->Add<Button>();
    row->Add<Visited>();
  }
  world.Step(0);
  window->Hide();
  frame();
  Visited::visits = 0;
  Bench::Compare("a frame with 5,000 hidden widgets, against without them", Bench::Measure({frame}), without, 1.15);
  Bench::Count("visits to hidden widgets", Visited::visits, 0, 1);
  Bench::Count("allocations in a frame with 5,000 hidden widgets", Bench::Allocations(frame), 0, 1);
}

}  // namespace
}  // namespace kestrune
