/*
 * Measures the median frame of a boosted run through the lumberyard's woods, on the whole field
 * and on one of a tenth, to show how little the size of the field matters. Both runs use the same
 * seed and path.
 */
#include "benches/Bench.h"
#include "engine/base/Random.h"
#include "engine/base/Tasks.h"
#include "engine/draw/DrawingSystem.h"
#include "engine/scene/World.h"
#include "game/app/Root.h"
#include "game/town/BoostParty.h"
#include "game/town/lumberyard/LumberHaul.h"
#include "game/town/lumberyard/LumberPlayer.h"
#include "game/town/lumberyard/Lumberyard.h"
#include "game/town/lumberyard/MiningField.h"
#include "harness/BootedGame.h"
#include "harness/CraftsPlay.h"
#include "harness/RunningGame.h"

namespace kestrune {

namespace {

// The median frame of a boosted run up through untouched woods.
double BoostedFrame(int columns, int rows) {
  Random::Seed(1);
  World world;
  RunningGame::Start()->LoadLumbery();
  DrawingSystem::Current()->SetResting(true);
  BootedGame::RunUntil([] {
    Tasks::WaitForWorkers();
    return CraftsPlay::Yard() && CraftsPlay::Yard()->IsPlaying();
  });
  const Ref<Lumberyard> yard = CraftsPlay::Yard();
  yard->Party->SetBoostMode();
  RunningGame::Run(2);
  CraftsPlay::Steer({0, 1});

  std::vector<double> frames;
  // Ten passes of 110 frames. Each gets a new layout and the same starting place, as woods already
  // felled would give less work.
  for (int pass = 0; pass < 10; ++pass) {
    yard->Field->SetLayout(yard, FieldLayout::Roll(columns, rows));
    yard->Player()->object->SetWorldPosition({20, 16});
    for (int frame = 0; frame < 110; ++frame) frames.push_back(Bench::DrawnFrame());
  }
  // A run that lost its boost or got stuck would look quick, so it gives no figure.
  if (!yard->IsBoostMode() || yard->Haul->Total(Item::Wood) < 2000) throw std::runtime_error("too little was felled");
  return Bench::Percentile(frames, 0.5);
}

BENCH(LumberyardRun) {
  const double whole = BoostedFrame(FieldLayout::Columns, FieldLayout::Rows);
  Bench::Within("a boosted frame of the lumberyard's 3,685 cells", whole, 0.1);
  // 16 by 23 is 368 cells, against 3,685.
  Bench::Compare("the same, against a field of a tenth", whole, BoostedFrame(16, 23), 1.5);
}

}  // namespace

}  // namespace kestrune
