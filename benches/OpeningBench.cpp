#include <algorithm>

#include "benches/Bench.h"
#include "engine/scene/World.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/ui/ContentUI.h"
#include "harness/AllWindows.h"
#include "harness/GearedPlayer.h"
#include "harness/RunningGame.h"

namespace kestrune {

namespace {

// What a player waits for: the press that opens a window for the first time, with its pictures, letters and figures.
BENCH(FirstOpenings) {
  World world;
  const Ref<Root> root = RunningGame::Start();
  GearedPlayer::Grow();
  root->HUD->ActivateStageContent(true);
  AllWindows::Make();
  while (!AllWindows::AreMade()) Bench::DrawnFrame();

  ContentUI& windows = ContentUI::Instance();
  double slowest = 0, all = 0;
  for (const WindowCase& each : AllWindows::Cases()) {
    const double start = Bench::ThreadSeconds();
    windows.object->Show();
    each.open(windows);
    double longest = Bench::ThreadSeconds() - start + Bench::DrawnFrame();
    for (int i = 0; i < 30; ++i) longest = std::max(longest, Bench::DrawnFrame());
    windows.CloseAllContent();
    slowest = std::max(slowest, longest);
    all += longest;
  }
  Bench::Within("the slowest first opening of a window", slowest, 12);
  Bench::Within("the mean of all first openings", all / double(AllWindows::Cases().size()), 2);
}

}  // namespace

}  // namespace kestrune
