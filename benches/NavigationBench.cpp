#include <recastnavigation/DetourPathCorridor.h>

#include <deque>
#include <vector>

#include "benches/Bench.h"
#include "engine/base/Random.h"
#include "engine/navigation/Detour.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavMesh.h"
#include "engine/navigation/NavMeshFile.h"
#include "engine/navigation/NavShape.h"
#include "engine/scene/ContentFiles.h"
#include "engine/scene/World.h"

namespace kestrune {
namespace {

constexpr int Count = 100;
constexpr float Frame = 1 / 60.0f, Speed = 3;

// The same walks without objects and without giving way to others.
class BareWalkers {
 public:
  explicit BareWalkers(const std::string& file) {
    std::string data = NavMeshFile::Read(file)->mesh;
    bytes.assign(data.begin(), data.end());
    mesh.init(bytes.data(), int(bytes.size()), 0);
    query.init(&mesh, 2048);
  }
  void Add(Vec2 place) {
    dtPathCorridor& corridor = corridors.emplace_back();
    corridor.init(256);
    const MeshPlace start = FindOnMesh(query, place, 5);
    corridor.reset(start.polygon, DetourPoint(start.point));
  }
  void Send(int number, Vec2 goal) {
    dtPathCorridor& corridor = corridors[number];
    const MeshPlace end = FindOnMesh(query, goal, 5);
    dtPolyRef path[256];
    int count = 0;
    query.findPath(corridor.getFirstPoly(), end.polygon, corridor.getPos(), DetourPoint(end.point), &OpenWays(), path,
                   &count, 256);
    corridor.setCorridor(DetourPoint(end.point), path, count);
  }
  void Walk() {
    for (dtPathCorridor& corridor : corridors) {
      float corners[3 * 3];
      unsigned char flags[3];
      dtPolyRef polygons[3];
      if (corridor.findCorners(corners, flags, polygons, 3, &query, &OpenWays()) == 0) continue;
      const Vec3 place = MoveTowards(FromDetour(corridor.getPos()), FromDetour(corners), Speed * Frame);
      corridor.movePosition(DetourPoint(place), &query, &OpenWays());
    }
  }

 private:
  std::vector<unsigned char> bytes;
  dtNavMesh mesh;
  dtNavMeshQuery query;
  std::deque<dtPathCorridor> corridors;
};

BENCH(Navigation) {
  NavShape shape;
  shape.ground = {{{0, 0}, {60, 0}, {60, 40}, {0, 40}}};
  for (float x = 4; x < 58; x += 6)
    for (float y = 4; y < 38; y += 6) shape.obstacles.push_back({{x, y}, {x + 2, y}, {x + 2, y + 2}, {x, y + 2}});
  const std::string file = BuildNavMesh(shape);
  ContentFiles::Put("navigation/Bench.mesh", file);

  World world;
  const Ref<Object> map = Object::Make("map");
  map->Hide();
  map->Add<NavMesh>()->File = "Bench";
  map->Show();
  BareWalkers bare(file);
  std::vector<NavAgent*> agents;
  std::vector<Vec2> goals;
  const auto anywhere = [] { return Vec2{Random::Between(1.0f, 59.0f), Random::Between(1.0f, 39.0f)}; };
  for (int i = 0; i < Count; ++i) {
    const Ref<Object> object = Object::Make("agent");
    object->SetLocalPosition(anywhere());
    agents.push_back(object->Add<NavAgent>().Get());
    agents.back()->Speed = Speed;
    bare.Add(object->LocalPosition());
    goals.push_back(anywhere());
  }

  int frame = 0;
  const auto chooseGoals = [&](auto&& send) {
    // Now and then somebody gets another goal.
    const int number = ++frame % Count;
    goals[number] = anywhere();
    send(number);
  };
  const auto ours = [&] {
    chooseGoals([](int) {});
    // As behaviour trees do: every frame.
    for (int i = 0; i < Count; ++i) agents[i]->SetDestination(goals[i]);
    world.Step(Frame);
  };
  const auto baseline = [&] {
    chooseGoals([&](int number) { bare.Send(number, goals[number]); });
    bare.Walk();
  };
  Bench::Compare("a frame of 100 agents that keep apart, against bare walkers", {ours, Count}, {baseline, Count}, 3);
  ContentFiles::RemovePut();
}

}  // namespace
}  // namespace kestrune
