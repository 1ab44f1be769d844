/*
 * Builds a map with its enemies and a hero, moves the hero about and takes pictures for the tour.
 * Each walk makes its own Hike, which holds the map, the hero's agent and the camera while the
 * routine runs. The camera follows the hero, so moving him, by Warp at once or by WalkTo on foot,
 * moves the view too. Some time then passes before a picture is taken.
 */
#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/draw/VirtualCamera.h"
#include "engine/navigation/NavAgent.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Template.h"
#include "engine/skeleton/Skeleton.h"
#include "game/app/loaders/SkeletonLoader.h"
#include "game/battle/stage/CustomEnemySpawner.h"
#include "game/battle/stage/MapData.h"
#include "game/battle/stage/SectionGate.h"
#include "game/battle/stage/StageSection.h"
#include "game/data/GameData.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/CharacterResourceData.h"
#include "harness/RunningGame.h"
#include "tours/Tour.h"

namespace kestrune {

namespace {

constexpr float BattleView = 12;

// A map with a figure that walks over it and a camera behind it. The first waves stand on their points.
struct Hike {
  explicit Hike(int number) {
    map = Template::Find(fmt::format("Map/Map{}", number))->Make<MapData>();
    const Ref<SkeletonLoader> figures = Template::Find("Root/SkeletonLoader")->Make<SkeletonLoader>();
    // Only the first spawner of a section counts, and at(0) needs every section to have one. If it
    // holds no spawn data, the section simply gets no figures.
    for (const Ref<StageSection>& section : map->StageSection)
      for (const SpawnData& foe : section->Spawners.at(0)->SpawnData) {
        const auto tables = RunningGame::Tables();
        const int figure = tables->GetTableDataByID<CharacterResourceData>(foe.EnemyCID)->SkeletonID;
        const float size = tables->GetTableDataByID<CharacterData>(foe.EnemyCID)->CharacterSize;
        // The negative x mirrors the figure and keeps its size: a foe of size 1.5 is scaled by
        // (-1.5, 1.5, 1).
        Stand(figures->GetSkeletonData(figure), foe.spawnPoint->WorldPosition())->SetLocalScale(Vec3{-size, size, 1});
      }
    const Ref<Object> hero =
        Stand(SkeletonData::Find("hero"), map->StageSection.at(0)->PlayerSpawnPoint->WorldPosition());
    walker = hero->Add<NavAgent>();
    walker->Speed = 5;
    Object::Make("Camera")->Add<Camera>();
    camera = Object::Make("Follower")->Add<VirtualCamera>();
    camera->Size = BattleView;
    camera->Follow = hero;
    camera->Confiner = map->MapCollider;
  }

  // The new object is given no parent, so the world position the callers pass in can serve as its
  // local one.
  static Ref<Object> Stand(Ref<SkeletonData> figure, Vec2 place) {
    const Ref<Skeleton> skeleton = Object::Make("Figure")->Add<Skeleton>();
    skeleton->SetData(figure);
    skeleton->Set("idle", true);
    skeleton->object->SetLocalPosition(place);
    return skeleton->object;
  }

  Routine WalkTo(Vec2 goal) const {
    // A blocked way ends after 20 on the clock with a log entry instead of holding up the walk for
    // good. The caller goes on either way.
    const double patience = Time::Now() + 20;
    walker->Get<Skeleton>()->Set("rush", true);
    while (Distance(walker->object->WorldPosition(), goal) > 0.2f && Time::Now() < patience) {
      walker->SetDestination(goal);
      co_await NextFrame{};
    }
    if (Time::Now() >= patience) Log::Error("There is no way to {}, {}", goal.x, goal.y);
  }

  Ref<MapData> map;
  Ref<NavAgent> walker;
  Ref<VirtualCamera> camera;
};

Routine Visit(Tour& tour, int number) {
  const Hike hike(number);
  // Captions count from one, so these are sections 1, 3, 7 and 10, and the map needs at least ten.
  // The third is seen from its first gate, the others from their centre.
  for (const int index : {0, 2, 6, 9}) {
    const StageSection& section = *hike.map->StageSection.at(index);
    hike.walker->Warp(index == 2 ? section.SectionGate.at(0)->object->WorldPosition()
                                 : section.CenterPos->WorldPosition());
    co_await Seconds{1.5f};
    tour.Picture(fmt::format("section {}", index + 1));
  }
  hike.walker->Warp(hike.map->StageSection.at(7)->CenterPos->WorldPosition());
  // More than twice BattleView, 28 against 12. It comes last because nothing here sets the size
  // back.
  hike.camera->Size = 28;
  co_await Seconds{1};
  tour.Picture("from above");
}

}  // namespace

// The first map from end to end, through all its gates.
WALK(MapWalk) {
  const Hike hike(1);
  co_await Seconds{1};
  tour.Picture("landing");
  for (const Ref<StageSection>& section : hike.map->StageSection) {
    co_await hike.WalkTo(section->Destination->WorldPosition());
    for (const Ref<SectionGate>& gate : section->SectionGate) gate->CloseSectionGate();
    tour.Picture(section->object->Name);
    // The gates are closed just for the picture and must open again before the next WalkTo sets
    // out.
    for (const Ref<SectionGate>& gate : section->SectionGate) gate->OpenSectionGate();
  }
}

// What lies about in a fight, before a closed gate.
WALK(MapThings) {
  const Hike hike(1);
  const Vec2 gate = hike.map->StageSection.at(0)->SectionGate.at(1)->object->WorldPosition();
  hike.walker->Warp(gate - Vec2{2, 0});
  co_await Seconds{1};
  // Offsets from the gate. Each x is negative, so all of them lie on the hero's side; he stands at
  // (-2, 0) himself.
  const std::pair<const char*, Vec2> things[] = {
      {"Block/Warning", {-5, -1}}, {"Block/Pickup", {-4, 1}}, {"Block/Effect", {-2, 3}}, {"Stage/Totem", {-6, 3}}};
  for (const auto& [path, place] : things) Template::Find(path)->Make()->SetLocalPosition(gate + place);
  co_await Seconds{0.2f};
  tour.Picture("closed");
  hike.map->StageSection[0]->SectionGate[1]->OpenSectionGate();
  co_await Seconds{0.4f};
  tour.Picture("opening");
}

WALK(MapMeadow) {
  co_await Visit(tour, 1);
}
WALK(MapGraveyard) {
  co_await Visit(tour, 2);
}
WALK(MapSwamp) {
  co_await Visit(tour, 3);
}
WALK(MapFrost) {
  co_await Visit(tour, 4);
}
WALK(MapVolcano) {
  co_await Visit(tour, 5);
}

}  // namespace kestrune
