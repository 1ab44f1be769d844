#include <algorithm>
#include <chrono>

#include "benches/Bench.h"
#include "engine/base/Random.h"
#include "engine/base/Tasks.h"
#include "engine/draw/AutoEnd.h"
#include "engine/draw/DrawingSystem.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Window.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Effects.h"
#include "game/battle/units/Player.h"
#include "game/battle/units/Projectile.h"
#include "harness/Brawl.h"
#include "harness/RunningGame.h"

namespace kestrune {
namespace {

constexpr float Frame = 1 / 60.0f;
constexpr int Minute = 3600;

// For every ten units there are twenty shots in the air and thirty effects, besides the numbers and the swings.
class Fight {
 public:
  explicit Fight(int tens, Rectangle area) : tens(tens), area(area), brawl(field, tens * 5, area) {
    DrawingSystem::Current()->SetResting(true);
    // All of it is in sight, and so is posed.
    field.Watch(area.Center(), 50);
  }

  // Gives the seconds of the frames, without those for counting what is missing.
  double Run(int frames) {
    double seconds = 0;
    for (; frames > 0; --frames) {
      const int shots = Count<Projectile>(), effects = Count<AutoEnd>();
      const auto start = Bench::ThreadSeconds();
      brawl.Refill();
      for (int i = shots; i < tens * 20; ++i) Shoot();
      for (int i = effects; i < tens * 30; ++i) ShowEffect(burst, Anywhere());
      world.Step(Frame);
      DrawingSystem::Current()->BuildVertices();
      seconds += Bench::ThreadSeconds() - start;
      // In play, background work has the rest of the frame to finish in.
      Tasks::WaitForWorkers();
    }
    return seconds;
  }
  // Measures a minute, after another one to warm up. The fight changes little, so slow moments are the fault of other
  // programs.
  double SecondsOfFrame() {
    Run(Minute);
    std::vector<double> times(Minute / 30);
    for (double& time : times) time = Run(30) / 30;
    return Bench::Percentile(times, 0.1);
  }
  void Draw(Vec2 place) {
    field.Watch(place, 12);
    Run(60);
    DrawingSystem::Current()->DrawFrame();
  }

 private:
  // Across the field, so that each meets as many units in a short field as in a long one.
  void Shoot() {
    const std::vector<Ref<Player>>& enemies = field.Section->EnemyList;
    if (enemies.empty()) return;
    const Vec2 start = Anywhere();
    const Ref<Player> shooter = enemies[Random::Range(0, int(enemies.size()))];
    ShowEffect(shot, start)->Get<Projectile>()->SetDir(shooter, 3, {start.x, area.Center().y}, 0);
  }
  template <class T>
  int Count() {
    int count = 0;
    world.ForEach<T>([&](T&) { ++count; });
    return count;
  }
  Vec2 Anywhere() const { return {Random::Between(area.min.x, area.max.x), Random::Between(area.min.y, area.max.y)}; }

  World world;
  Ref<Root> root = RunningGame::Start();
  Sandbox field;
  int tens;
  Rectangle area;
  Brawl brawl;
  Ref<Template> shot = Template::Find("Projectile/Fire"), burst = Template::Find("Effect/Hit");
};

constexpr Rectangle WholeField{{1, 1}, {51, 11}};

BENCH(Battle) {
  Random::Seed(1);
  // In turns, and on each tenth of the field once, so that both fights have the same share of obstacles.
  double small = 0, large = 0, quickest = 1;
  for (int tenth = 0; tenth < 10; ++tenth) {
    const float width = WholeField.Size().x / 10, left = WholeField.min.x + width * float(tenth);
    small += Fight(1, {{left, WholeField.min.y}, {left + width, WholeField.max.y}}).SecondsOfFrame() / 10;
    const double seconds = Fight(10, WholeField).SecondsOfFrame();
    large += seconds / 10;
    quickest = std::min(quickest, seconds);
  }
  Bench::Compare("a frame of 100 units, 200 shots and 300 effects, against a tenth", large, small, 12);
  // The ten large fights are alike, so the quickest is the one that other programs have disturbed least.
  Bench::Within("the same, posed and turned into vertices", quickest, 1.4);
}

BENCH(BattleAllocations) {
  Random::Seed(1);
  // Lists and pools grow until the fight has had the most of every kind.
  Fight fight(10, WholeField);
  fight.Run(5 * Minute);
  Bench::Count("allocations in five minutes of such a fight, against one in ten frames",
               Bench::Allocations([&] { fight.Run(5 * Minute); }), 5 * Minute / 10, 1);
}

BENCH(BattleDrawing) {
  const auto window = Window::Open("Measure");
  if (!window) throw std::runtime_error("there is no window to draw in");
  Fight fight(4, {{30, 1}, {42, 11}});
  fight.Draw({36, 6});
  Bench::Count("draw calls of a fight of 40 with bars and numbers", Screen::DrawCalls(), 1, 1);
}

}  // namespace
}  // namespace kestrune
