#include "benches/Bench.h"
#include "engine/base/Tasks.h"
#include "engine/draw/Camera.h"
#include "engine/draw/DrawList.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"

namespace kestrune {

BENCH(Map) {
  constexpr double Frame = 1 / 60.0;
  World world;
  Ref<Object> map;
  const Bench::Work make{[&] { map = Template::Find("Map/Map3")->Make(); }, 1,
                         [&] {
                           if (map) map->Destroy();
                           world.Step(Frame);
                         }};
  Bench::Within("putting up the largest map", Bench::Measure(make), 2.7);

  // In the middle of the map lies a bridge, from which two islands are in sight.
  const Ref<Camera> camera = Object::Make("Camera")->Add<Camera>();
  camera->Size = 12;
  const Ref<Object> blinker = Object::Make("Blinker");
  DrawList list;
  Painter painter;
  const auto draw = [&] {
    blinker->SetShown(!blinker->IsShown());
    painter.Clear();
    list.Draw(painter, Layer::Ground, Layer::Signs, camera->View());
  };
  // What is worked out in the background is there from the second picture on.
  draw();
  Tasks::WaitForWorkers();
  Tasks::Pump();
  Bench::Within("drawing a map", Bench::Measure({draw}), 0.23);
  Bench::Count("allocations while a map is drawn", Bench::Allocations(draw), 0, 1);
  const double inSight = double(painter.Vertices().size());
  camera->Size = 400;
  draw();
  Bench::Count("vertices of a map in sight, against all", inSight, double(painter.Vertices().size()), 0.042);
}

}  // namespace kestrune
