#include "benches/Bench.h"
#include "engine/scene/World.h"
#include "game/app/Root.h"
#include "game/rules/OnScreen.h"
#include "game/rules/TimeManager.h"
#include "game/town/TownContent.h"
#include "game/ui/ContentUI.h"
#include "harness/AllWindows.h"
#include "harness/RunningGame.h"

namespace kestrune {

// At a tick of the clock, the hidden town may only compare the farm's and the lab's end times: it must fill no screen,
// however many have been open.
BENCH(Town) {
  World world;
  const Ref<Root> root = RunningGame::Start();
  AllWindows::Make();
  while (!AllWindows::AreMade()) world.Step(1 / 60.0f);
  const auto tick = [&] {
    root->TimeManager->OnChangeTime();
    OnScreen::RefreshTownBoosts();
  };
  tick();
  const double before = Bench::Allocations(tick);
  for (const auto open :
       {&TownContent::ActivateFarm, &TownContent::ActivateLab, &TownContent::ActivateTemple,
        &TownContent::ActivateDragonTrip, &TownContent::ActivateFishing, &TownContent::ActivateCook}) {
    (TownContent::Open().*open)();
    ContentUI::Instance().DeactivateTown();
  }
  Bench::Count("allocations of the hidden town on a tick of the clock", Bench::Allocations(tick) - before, 0, 1);
  Bench::Within("a tick of the clock with the town hidden", Bench::Measure({tick}), 0.00009);
}

}  // namespace kestrune
