#include "benches/Bench.h"
#include "engine/draw/DrawingSystem.h"
#include "engine/draw/PageCache.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Window.h"
#include "engine/scene/World.h"
#include "game/app/Root.h"
#include "harness/BootedGame.h"
#include "harness/RunningGame.h"

namespace kestrune {
namespace {

constexpr double MostMegabytes = 96;
constexpr int Rounds = 7;

// With the compressed pages, as on a phone.
BENCH(Pictures) {
  PageCache::Compression = true;
  const auto window = Window::Open("Measure");
  PageCache::Compression.reset();
  if (!window) throw std::runtime_error("there is no window to draw in");
  const BootedGame game;
  World world;
  DrawingSystem::Current()->SetResting(true);
  const auto reach = [](std::string_view scene) {
    if (!BootedGame::RunUntil([scene] { return BootedGame::IsIn(scene); }))
      throw std::runtime_error("a place is not reached");
  };
  const auto megabytesIn = [&](std::string_view scene, int seconds = 2) {
    reach(scene);
    for (int second = 0; second < seconds; second += 2) {
      RunningGame::Run(2);
      DrawingSystem::Current()->DrawFrame();
    }
    return double(window->GetRenderer().TextureBytes() >> 20);
  };
  BootedGame::AcceptTerms();
  BootedGame::SaveAccount("ready-month");
  BootedGame::Start();
  double most = megabytesIn("Stage", 60), afterFirstRound = 0;
  for (int round = 0; round < Rounds; ++round) {
    // The hero may have fallen. While the stage then loads anew, no other place can be entered.
    reach("Stage");
    Root::Instance()->LoadVillage(false);
    most = std::max(most, megabytesIn("Village"));
    Root::Instance()->LoadLumbery();
    most = std::max(most, megabytesIn("Lumberyard"));
    Root::Instance()->LoadStage(false, false);
    most = std::max(most, megabytesIn("Stage"));
    if (round == 0) afterFirstRound = most;
  }
  Bench::Count("most megabytes of textures in any place", most, MostMegabytes, 1);
  Bench::Count("the same after 21 changes of place, against after 3", most, afterFirstRound, 1);
  Bench::Count("pages that a frame waited for, which its scene had not named", window->GetRenderer().PageMisses(), 0,
               1);
}

}  // namespace
}  // namespace kestrune
