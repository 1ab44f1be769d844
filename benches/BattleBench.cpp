#include "benches/Bench.h"
#include "engine/base/Random.h"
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

// For every ten units there are twenty shots in the air and thirty effects, besides the numbers and the swings.
class Fight {
 public:
  explicit Fight(int tens, Rectangle area) : tens(tens), area(area), brawl(field, tens * 5, area) {
    DrawingSystem::Current()->SetResting(true);
  }

  void Run(int frames) {
    for (; frames > 0; --frames) {
      brawl.Refill();
      const std::vector<Ref<Player>>& enemies = field.Section->EnemyList;
      for (int shots = Count<Projectile>(); shots < tens * 20 && !enemies.empty(); ++shots) {
        // Across the field, so that each meets as many units in a short field as in a long one.
        const Vec2 start = Anywhere();
        const Ref<Player> shooter = enemies[Random::Range(0, int(enemies.size()))];
        ShowEffect(shot, start)->Get<Projectile>()->SetDir(shooter, 3, {start.x, area.Center().y}, 0);
      }
      for (int effects = Count<AutoEnd>(); effects < tens * 30; ++effects) ShowEffect(burst, Anywhere());
      world.Step(Frame);
    }
  }
  void Draw(Vec2 place) {
    field.Watch(place, 12);
    Run(60);
    DrawingSystem::Current()->DrawFrame();
  }

 private:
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

constexpr Rectangle WholeField{{1, 1}, {51, 11}}, TenthOfIt{{29, 1}, {34, 11}};

BENCH(Battle) {
  Random::Seed(1);
  constexpr int Minute = 3600;
  const auto measure = [](Fight& fight) {
    fight.Run(Minute);
    return Bench::Measure({[&] { fight.Run(30); }, 30});
  };
  double small = 0;
  {
    Fight fight(1, TenthOfIt);
    small = measure(fight);
  }
  Fight fight(10, WholeField);
  const double large = measure(fight);
  Bench::Compare("a frame of 100 units, 200 shots and 300 effects, against a tenth", large, small, 12);
  Bench::Compare("the same against 4 ms", large, 0.004, 1);

  // Nothing is asked for as a rule. A list or a pool still grows when there is more of a kind than ever before.
  fight.Run(10 * Minute);
  int asking = 0;
  for (int frame = 0; frame < 600; ++frame) asking += Bench::Allocations([&] { fight.Run(1); }) > 0;
  Bench::Count("its frames that ask for memory, against one in a hundred", asking, 6, 1);
}

BENCH(BattleDrawing) {
  const auto window = Window::Open("Measure");
  if (!window) throw std::runtime_error("there is no window to draw in");
  Fight fight(4, {{30, 1}, {42, 11}});
  fight.Draw({36, 6});
  Bench::Count("draw calls of a fight of 40 with bars and numbers, against 30", Screen::DrawCalls(), 30, 1);
}

}  // namespace
}  // namespace kestrune
