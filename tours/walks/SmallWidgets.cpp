/*
 * Sets up small widgets from two templates, one in the scene and one on the running game's HUD,
 * and looks at them twice. The first look is in colour, the second after a gray effect is put on
 * the world's camera. Both are gathered before Sheets is called with their shared caption.
 */
#include "engine/draw/Camera.h"
#include "engine/scene/Template.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/ui/ApplyGrayscaleEffect.h"
#include "game/ui/BoundedText.h"
#include "game/ui/LaserLine.h"
#include "game/ui/StatInfo.h"
#include "harness/RunningGame.h"
#include "tours/Tour.h"

namespace kestrune {

// Lasers and a spinning effect before a scaled backdrop, bubbles that grow with their words, and rows of stats.
WALK(SmallWidgets) {
  const Ref<Object> screen = RunningGame::Start()->HUD->object;
  const Ref<Object> scene = Template::Find("Sample/SceneWidgets")->Make();
  const Ref<Object> page = Template::Find("Sample/SmallWidgets")->Make(screen.Get());

  const std::pair<Vec2, Vec2> beams[] = {{{-3, 1}, {2, 3}}, {{3, 4}, {-1, 7}}};
  // The index ties "Laser0" to the first pair of ends and "Laser1" to the second.
  for (int i = 0; i < 2; ++i) {
    LaserLine& laser = *scene->Find("Laser" + std::to_string(i))->Get<LaserLine>();
    laser.SetEnable(true);
    laser.SetPositions(beams[i].first, beams[i].second);
  }
  page->ForEachInChildren<BoundedText>([](BoundedText& text) { text.Refresh(); });
  page->Find("Row0")->Get<StatInfo>()->Initialize("Attack", 128400, true);
  page->Find("Row1")->Get<StatInfo>()->Initialize("Defence", 950, false);
  // 3.2e9 is above 2147483647, so it would not fit a signed 32-bit integer; the last argument is
  // left to its default.
  page->Find("Row2")->Get<StatInfo>()->Initialize("Health", 3.2e9);
  co_await Seconds{1};
  tour.AddToSheet();

  Camera::OfWorld()->object->Add<ApplyGrayscaleEffect>();
  co_await Seconds{1};
  tour.AddToSheet();
  tour.Sheets("in colour and gray");
}

}  // namespace kestrune
