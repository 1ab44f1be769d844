#include <box2d/b2_dynamic_tree.h>

#include <vector>

#include "benches/Bench.h"
#include "engine/base/Random.h"
#include "engine/physics/Colliders.h"
#include "engine/physics/Physics.h"
#include "engine/scene/World.h"

namespace kestrune {
namespace {

constexpr int Count = 300;
constexpr float Radius = 0.5f, Reach = 2;

// The same circles and questions without objects, layers and stable order.
struct BareCircles {
  b2DynamicTree tree;
  std::vector<b2Vec2> places;
  std::vector<int> proxies;

  static b2AABB Around(b2Vec2 place, float radius) {
    return {place - b2Vec2(radius, radius), place + b2Vec2(radius, radius)};
  }
  void Add(Vec2 place) {
    places.push_back({place.x, place.y});
    proxies.push_back(tree.CreateProxy(Around(places.back(), Radius), reinterpret_cast<void*>(places.size() - 1)));
  }
  void Move(int i, float by) {
    places[i].x += by;
    tree.MoveProxy(proxies[i], Around(places[i], Radius), {by, 0});
  }

  b2Vec2 center;
  int found = 0;
  bool QueryCallback(int proxy) {
    const float reach = Reach + Radius;
    found += b2DistanceSquared(places[reinterpret_cast<std::size_t>(tree.GetUserData(proxy))], center) <= reach * reach;
    return true;
  }
  void Ask(int i) {
    center = places[i];
    tree.Query(this, Around(center, Reach));
  }
};

BENCH(Physics) {
  World world;
  std::vector<Ref<Object>> objects;
  BareCircles bare;
  for (int i = 0; i < Count; ++i) {
    const Vec2 place{Random::Between(0.0f, 50.0f), Random::Between(0.0f, 30.0f)};
    objects.push_back(Object::Make("unit"));
    objects.back()->SetLocalPosition(place);
    objects.back()->Hide();
    objects.back()->Add<CircleCollider>()->Layer = CollisionLayer::Body;
    objects.back()->Show();
    bare.Add(place);
  }
  float step = 0.05f;
  const auto ours = [&] {
    int found = 0;
    for (const Ref<Object>& object : objects) object->SetLocalPosition(object->LocalPosition() + Vec3(step, 0));
    for (const Ref<Object>& object : objects)
      for ([[maybe_unused]] Collider& hit : Physics::InCircle(object->LocalPosition(), Reach)) ++found;
    benchmark::DoNotOptimize(found);
    step = -step;
  };
  const auto baseline = [&] {
    for (int i = 0; i < Count; ++i) bare.Move(i, step);
    for (int i = 0; i < Count; ++i) bare.Ask(i);
    benchmark::DoNotOptimize(bare.found);
    step = -step;
  };
  Bench::Compare("moving 300 colliders and asking 300 times, against the bare tree", {ours}, {baseline}, 1.7);
}

}  // namespace
}  // namespace kestrune
