#include "benches/Bench.h"
#include "engine/draw/Camera.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Painter.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "harness/LongList.h"

namespace kestrune {
namespace {

// Scrolls down and back up in the middle of the list, as fast as a good throw. Includes all work up to the triangles.
double ScrollingFrame(int rows) {
  constexpr int FramesEachWay = 50;
  constexpr float WayInAFrame = 40;
  World world;
  const Ref<Camera> camera = Object::Make("UICam")->Add<Camera>();
  camera->ForInterface = true;
  const Ref<LongList> list = LongList::Make(Object::Make("Canvas")->Add<Canvas>()->object, rows);
  list->ScrollTo(rows / 2 - 10);
  ScrollView& view = *list->ScrollRect();
  DrawList drawn;
  Painter painter;
  const auto scroll = [&] {
    for (int frame = 0; frame < 2 * FramesEachWay; ++frame) {
      view.SetOffset(view.Offset() + Vec2{0, frame < FramesEachWay ? WayInAFrame : -WayInAFrame});
      world.Step(1 / 60.0f);
      painter.Clear();
      drawn.Draw(painter, Layer::Interface, Layer::UpUi, camera->View());
    }
  };
  return Bench::Measure({scroll, 2 * FramesEachWay});
}

BENCH(Lists) {
  const double shortList = ScrollingFrame(50);
  Bench::Compare("a frame of scrolling 5,000 rows, against 50", ScrollingFrame(5000), shortList, 1.7);
}

}  // namespace
}  // namespace kestrune
